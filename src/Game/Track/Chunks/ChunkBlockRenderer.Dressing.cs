/*
 * Spawns the models for one use of a chunk in small steps, one for each MoveNext, until that
 * returns false. _part leads from the blocks over the sides and the authored places to the nested
 * ones, while _block, _streak and _filledDepth mark how far the work has come. The actual spawning
 * is done by the renderer's private methods. A job number compared with the renderer's ends work
 * that a cleanup or a newer Dressing has overtaken.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Base.Work;
using MAVRO.Track.Themes;
using MAVRO.Track.World;

namespace MAVRO.Track.Chunks;

public sealed partial class ChunkBlockRenderer
{
    /// <summary>The models of one use of the chunk: those of its blocks, then what stands along its sides, then what its authors and that scenery left places for.</summary>
    private sealed class Dressing(ChunkBlockRenderer renderer) : RepeatedWork
    {
        private List<ChunkAssetPlacer> _placers = null!, _queue = null!;
        private RunnerCoreThemeAdapter _theme = null!;
        private InstancePool _pool = null!;
        private MavroRandom _random = null!;
        private Part _part;
        private int _job, _block, _streak, _filledDepth;

        private enum Part { Start, Blocks, Sides, Placers, Nested, End }

        private Chunk Chunk => renderer._chunk;

        public void Prepare(RunnerCoreThemeAdapter theme, InstancePool pool, MavroRandom random)
        {
            (_theme, _pool, _random) = (theme, pool, random);
            // Counting up makes each Dressing prepared earlier stale. If the counter was 4, this
            // one takes 5 and goes on only while the counter still says 5.
            renderer._job++;
            _job = renderer._job;
            _part = Part.Start;
            _block = 0;
            _streak = 0;
            _filledDepth = 0;
            (_placers, _queue) = (renderer.RequestPlacersList(), renderer.RequestPlacersList());
        }

        /// <summary>
        /// Must not be called again once it returned false: Finish would hand back both lists and
        /// this object a second time.
        /// </summary>
        public override bool MoveNext()
        {
            if (_job != renderer._job) return Finish();
            if (_part == Part.Start) Begin();
            // After the last block, SpawnNextBlock returns false with _part moved on, so the same
            // step goes straight to the sides or, without boundary assets, to the switch.
            if (_part == Part.Blocks && SpawnNextBlock() || _part == Part.Sides && SpawnNextSide()) return true;
            switch (_part)
            {
                case Part.Placers: SpawnAuthored(); break;
                case Part.Nested: SpawnNested(); break;
                default:
                    Chunk.RaiseGraphicsSpawned();
                    return Finish();
            }
            _part++;
            return true;
        }

        private void Begin()
        {
            _part = Part.Blocks;
            // Set before the event, so that its listeners can already use SpawnAsset, which needs
            // the pool.
            renderer._blockPool = _pool;
            Chunk.RaiseGraphicsSpawnStarted();
        }

        private bool Finish()
        {
            renderer.ReleasePlacerList(_placers);
            renderer.ReleasePlacerList(_queue);
            renderer._idleDressings.Push(this);
            return false;
        }

        private bool SpawnNextBlock()
        {
            if (_block < Chunk.Blocks.Count)
            {
                var block = Chunk.Blocks[_block++];
                renderer.SpawnBlockModel(block, _theme);
                return true;
            }
            _part = Chunk.Info.SpawnBoundaryAssets ? Part.Sides : Part.Placers;
            return false;
        }

        private bool SpawnNextSide()
        {
            for (; _streak < Chunk.Info.BoundaryStreaks.Count; _streak++, _filledDepth = 0)
            {
                var streak = Chunk.Info.BoundaryStreaks[_streak];
                // A streak of 3 slots of 4 cells needs 12. Pieces 8 cells long go to 0 and 8; then
                // 12 - 16 = -4 and the next streak follows, the last piece reaching 4 cells past
                // the end.
                var remaining = streak.Length * WorldConstants.ChunkBorderCellDepth - _filledDepth;
                if (remaining <= 0) continue;
                // The streak's own constraint goes before that of the section. Without either, the
                // rest of the streak stays empty.
                if ((streak.Constraint ?? renderer.Constraints?.GetConstraint(streak.Side)) is not { } type)
                {
                    EngineLog.Error($"Couldn't find a Boundary asset for side {streak.Side} and length {remaining}");
                    continue;
                }
                var offset = streak.StartOffset;
                var at = WorldConstants.WorldFromCellPositionCentered(new(offset.x, offset.y, offset.z + _filledDepth));
                renderer.SpawnBoundary(type, at, _theme, _random, _placers, _queue);
                // Counted even when the theme had no model, so that the streak comes to an end.
                // This needs a positive CellDepth, which BoundarySlotAssetType checks on loading.
                _filledDepth += type.CellDepth;
                return true;
            }
            _part = Part.Placers;
            return false;
        }

        private void SpawnAuthored()
        {
            foreach (var placer in Chunk.AssetPlacers)
                if (placer.SceneObject.ActiveInHierarchy) renderer.SpawnPlaced(placer, _theme, _random);
        }

        private void SpawnNested()
        {
            // Takes from the end, so places just found in a model are filled before older ones. It
            // all happens in one step, until no model brings further places.
            while (_queue.Count > 0)
            {
                var placer = _queue[^1];
                _queue.RemoveAt(_queue.Count - 1);
                renderer.SpawnNested(placer, _theme, _random, _placers, _queue);
            }
        }
    }
}
