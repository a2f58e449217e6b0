namespace MAVRO.Run.Milestones;

public abstract class MilestoneProvider;
