/*
 * Holds the messages about saving and reading progress as strings in the code, in six tables that
 * go from the lower-case name of a culture to its text. The class does nothing with them: whoever
 * shows a message picks the entry and puts the folder, the file names or the command after the
 * body. ClosedFolder.Ask does so with Closed while the game itself has not begun, and takes the
 * entry of AppLanguage.FallbackLanguage for a culture without one. The tables don't cover the same
 * languages: "ar" and "th" are in the first three and not in the last three, so a lookup needs a
 * fallback.
 */
namespace MAVRO.App.Core;

/// <summary>What a full disk is announced with. It must be readable before any language file is, so it stands here.</summary>
internal static class StorageWarnings
{
    /// <summary>
    /// All three parts are strings told apart by position, so two of them swapped in an entry still
    /// compile and show up only on the screen. Confirm is the label to agree with; the tables
    /// further down are tuples because they have no such label, or, in Closed, two others. As a
    /// struct it has a default of three nulls: GetValueOrDefault without a second argument returns
    /// that for a culture that is missing, and does not throw. So pass a fallback entry along.
    /// </summary>
    public readonly record struct Text(string Header, string Body, string Confirm);

    /// <summary>By lower-case name of the culture.</summary>
    public static readonly IReadOnlyDictionary<string, Text> All = new Dictionary<string, Text>
    {
        ["ar"] = new("مساحة القرص غير كافية!", "لقد نفدت مساحة القرص في جهازك. قم بتحرير مساحة حتى لا تخسر التقدم!", "موافق"),
        ["de"] = new("Geringer Speicherplatz!", "Dein Gerät verfügt nur noch über wenig Speicherplatz. Schaffe etwas Platz, damit dein Spielfortschritt nicht verloren geht!", "Okay"),
        ["en"] = new("Low disk space!", "Your device is running out of disk space. Free up some space to avoid losing progress!", "Ok"),
        ["es-mx"] = new("¡Poco espacio de almacenamiento!", "Te estás quedando sin almacenamiento en el dispositivo. ¡Libera espacio para no perder progreso!", "Ok"),
        ["es"] = new("¡Poco espacio de almacenamiento!", "Te estás quedando sin almacenamiento en el dispositivo. ¡Libera espacio para no perder progreso!", "Vale"),
        ["fr"] = new("Espace disque insuffisant !", "Ton appareil manque d’espace disque. Libère de l’espace pour ne pas perdre ta progression !", "Ok"),
        ["id"] = new("Ruang disk hampir habis!", "Perangkatmu kehabisan ruang disk. Kosongkan sebagian ruang agar progres tidak hilang!", "Ok"),
        ["it"] = new("Spazio insufficiente!", "Il tuo dispositivo non ha abbastanza spazio di archiviazione. Libera spazio per non rischiare di perdere i progressi!", "Ok"),
        ["ja"] = new("ディスク容量の不足！", "ご利用端末のディスクの空き容量が少なくなっています。進行状況を失わないように空き容量を増やしてください！", "OK"),
        ["ko"] = new("디스크 공간 부족!", "사용 중인 기기의 디스크 공간이 부족합니다. 공간이 부족해 진행 상황이 삭제될 수 있으니 디스크 공간을 확보하세요!", "확인"),
        ["nl"] = new("Weinig ruimte op harde schijf!", "Je apparaat heeft te weinig harde schijf-ruimte. Maak ruimte vrij om geen voortgang te verliezen!", "Oké"),
        ["pt-br"] = new("Pouco espaço em disco!", "Seu dispositivo está ficando sem espaço em disco. Libere algum espaço para evitar perder seu progresso!", "OK"),
        ["pt-pt"] = new("Pouco espaço no disco!", "O teu dispositivo está a ficar sem espaço no disco. Liberta algum espaço para não perderes o teu progresso!", "OK"),
        ["ru"] = new("Мало свободного места на диске!", "На диске вашего устройства заканчивается свободное место. Освободите память, чтобы не потерять прогресс прохождения!", "ОК"),
        ["th"] = new("พื้นที่ดิสก์น้อย!", "พื้นที่ดิสก์ในอุปกรณ์ของคุณใกล้จะเต็ม เพิ่มพื้นที่ว่างเพื่อให้ระบบดำเนินการได้อย่างต่อเนื่อง!", "ตกลง"),
        ["tr"] = new("Az depolama alanı!", "Cihazındaki depolama alanı dolmak üzere. İlerleme durumunu kaybetmemek için yer aç.", "Tamam"),
        ["zh-cn"] = new("存储空间不足！", "您设备的存储空间即将耗尽。清理一些存储空间以免进度丢失吧！", "好的"),
        ["zh-hk"] = new("磁碟空間不足！", "你的裝置快沒有磁碟空間了。空出儲存空間以避免丟失進度！", "確定"),
    };

    /// <summary>What a folder that can't be written to is announced with. Its name follows.</summary>
    public static readonly IReadOnlyDictionary<string, (string Header, string Body)> Locked = new Dictionary<string, (string, string)>
    {
        // Keys are compared letter by letter, case included: "pt-BR" finds nothing, "pt-br" does.
        // A dictionary knows nothing of parent cultures either, so "es-mx" has its own line
        // although it reads the same as "es" here; without it, a lookup by the full name would
        // miss. A key written twice in this form of initializer throws nothing: the later line
        // silently replaces the earlier one. Each body ends in a colon, full-width in Japanese and
        // Chinese, because the folder comes right after it; a new language has to end that way
        // too.
        ["ar"] = ("لا يمكن حفظ التقدم!", "لا يمكن للعبة الكتابة في هذا المجلد:"),
        ["de"] = ("Spielfortschritt wird nicht gespeichert!", "Das Spiel kann in diesen Ordner nicht schreiben:"),
        ["en"] = ("Progress can't be saved!", "The game can't write to this folder:"),
        ["es-mx"] = ("¡No se puede guardar el progreso!", "El juego no puede escribir en esta carpeta:"),
        ["es"] = ("¡No se puede guardar el progreso!", "El juego no puede escribir en esta carpeta:"),
        ["fr"] = ("Impossible de sauvegarder !", "Le jeu ne peut pas écrire dans ce dossier :"),
        ["id"] = ("Progres tidak bisa disimpan!", "Game tidak bisa menulis ke folder ini:"),
        ["it"] = ("Impossibile salvare i progressi!", "Il gioco non può scrivere in questa cartella:"),
        ["ja"] = ("進行状況を保存できません！", "ゲームはこのフォルダーに書き込めません："),
        ["ko"] = ("진행 상황을 저장할 수 없습니다!", "게임이 이 폴더에 쓸 수 없습니다:"),
        ["nl"] = ("Voortgang kan niet worden opgeslagen!", "Het spel kan niet naar deze map schrijven:"),
        ["pt-br"] = ("Não é possível salvar o progresso!", "O jogo não consegue gravar nesta pasta:"),
        ["pt-pt"] = ("Não é possível guardar o progresso!", "O jogo não consegue escrever nesta pasta:"),
        ["ru"] = ("Не удаётся сохранить прогресс!", "Игра не может записывать в эту папку:"),
        ["th"] = ("บันทึกความคืบหน้าไม่ได้!", "เกมเขียนลงในโฟลเดอร์นี้ไม่ได้:"),
        ["tr"] = ("İlerleme kaydedilemiyor!", "Oyun bu klasöre yazamıyor:"),
        ["zh-cn"] = ("无法保存进度！", "游戏无法写入此文件夹："),
        ["zh-hk"] = ("無法儲存進度！", "遊戲無法寫入此資料夾："),
    };

    /// <summary>What progress that can't be read is announced with. The name of its folder follows.</summary>
    public static readonly IReadOnlyDictionary<string, (string Header, string Body)> Unreadable = new Dictionary<string, (string, string)>
    {
        // The body says that what could not be read is kept in the folder named after it. That
        // makes it a promise: the message is true only where the unreadable data still lies in
        // that very folder, so code that moves or deletes such data has to name the place where it
        // ends up, or not use this text. It also speaks of a part of the progress, not of the
        // whole. Here "es" and "es-mx" differ in wording, as do "pt-pt" and "pt-br", so a change
        // to one of a pair is not simply copied to the other.
        ["ar"] = ("تعذّرت قراءة جزء من تقدمك!", "ما لم تتمكن اللعبة من قراءته محفوظ في هذا المجلد:"),
        ["de"] = ("Ein Teil deines Fortschritts ist nicht lesbar!", "Was das Spiel nicht lesen konnte, liegt in diesem Ordner:"),
        ["en"] = ("Some of your progress can't be read!", "What the game couldn't read is kept in this folder:"),
        ["es-mx"] = ("¡Parte de tu progreso no se puede leer!", "Lo que el juego no pudo leer está guardado en esta carpeta:"),
        ["es"] = ("¡Parte de tu progreso no se puede leer!", "Lo que el juego no ha podido leer está guardado en esta carpeta:"),
        ["fr"] = ("Une partie de ta progression est illisible !", "Ce que le jeu n’a pas pu lire est conservé dans ce dossier :"),
        ["id"] = ("Sebagian progresmu tidak bisa dibaca!", "Yang tidak bisa dibaca game disimpan di folder ini:"),
        ["it"] = ("Parte dei tuoi progressi non è leggibile!", "Quello che il gioco non è riuscito a leggere è conservato in questa cartella:"),
        ["ja"] = ("進行状況の一部を読み込めません！", "読み込めなかったデータは次のフォルダーに残してあります："),
        ["ko"] = ("진행 상황 일부를 읽을 수 없습니다!", "읽지 못한 데이터는 이 폴더에 보관되어 있습니다:"),
        ["nl"] = ("Een deel van je voortgang is onleesbaar!", "Wat het spel niet kon lezen, staat in deze map:"),
        ["pt-br"] = ("Parte do seu progresso não pode ser lida!", "O que o jogo não conseguiu ler está guardado nesta pasta:"),
        ["pt-pt"] = ("Não é possível ler parte do teu progresso!", "O que o jogo não conseguiu ler está guardado nesta pasta:"),
        ["ru"] = ("Часть прогресса не читается!", "То, что игра не смогла прочитать, сохранено в этой папке:"),
        ["th"] = ("อ่านความคืบหน้าบางส่วนไม่ได้!", "ส่วนที่เกมอ่านไม่ได้ถูกเก็บไว้ในโฟลเดอร์นี้:"),
        ["tr"] = ("İlerlemenin bir kısmı okunamıyor!", "Oyunun okuyamadıkları bu klasörde saklanıyor:"),
        ["zh-cn"] = ("部分进度无法读取！", "游戏无法读取的内容保存在此文件夹："),
        ["zh-hk"] = ("部分進度無法讀取！", "遊戲無法讀取的內容保存在此資料夾："),
    };

    /// <summary>What damaged files are announced with that came back. Their names follow. {0} is from when they are.</summary>
    public static readonly IReadOnlyDictionary<string, (string Header, string Body)> Restored = new Dictionary<string, (string, string)>
    {
        // {0} is a place for a composite format, and the body has to go through one before the
        // file names are added: formatting after that would trip over a brace in a file name. The
        // place moves with the grammar, in the middle of the sentence for Japanese or Korean and
        // at its end for English, so the date can't just be appended. With 3 May filled in, the
        // English body ends in "as they were on 3 May:". A translation that loses {0} would drop
        // the date without any error. There is no "ar" or "th" here, so those need the fallback.
        ["de"] = ("Spielfortschritt wiederhergestellt!", "Diese Dateien waren beschädigt und sind wieder so wie am {0}:"),
        ["en"] = ("Progress restored!", "These files were damaged and are back as they were on {0}:"),
        ["es-mx"] = ("¡Progreso recuperado!", "Estos archivos estaban dañados y vuelven a estar como el {0}:"),
        ["es"] = ("¡Progreso recuperado!", "Estos archivos estaban dañados y vuelven a estar como el {0}:"),
        ["fr"] = ("Progression restaurée !", "Ces fichiers étaient endommagés. Les revoici tels qu’ils étaient le {0} :"),
        ["id"] = ("Progres dipulihkan!", "File ini rusak dan sudah kembali seperti pada {0}:"),
        ["it"] = ("Progressi ripristinati!", "Questi file erano danneggiati e sono tornati com’erano il {0}:"),
        ["ja"] = ("進行状況を復元しました！", "次のファイルが破損していたため、{0} の状態に戻しました："),
        ["ko"] = ("진행 상황을 복구했습니다!", "다음 파일이 손상되어 {0} 상태로 되돌렸습니다:"),
        ["nl"] = ("Voortgang hersteld!", "Deze bestanden waren beschadigd en zijn weer zoals op {0}:"),
        ["pt-br"] = ("Progresso recuperado!", "Estes arquivos estavam danificados e voltaram a ser como em {0}:"),
        ["pt-pt"] = ("Progresso recuperado!", "Estes ficheiros estavam danificados e voltaram a ser como em {0}:"),
        ["ru"] = ("Прогресс восстановлен!", "Эти файлы были повреждены. Они снова такие, какими были {0}:"),
        ["tr"] = ("İlerleme geri geldi!", "Bu dosyalar hasarlıydı, {0} tarihindeki hâllerine döndü:"),
        ["zh-cn"] = ("进度已恢复！", "以下文件已损坏，现已恢复到 {0} 的状态："),
        ["zh-hk"] = ("進度已還原！", "以下檔案已損壞，現已還原至 {0} 的狀態："),
    };

    /// <summary>What progress is announced with that the game may not open. The command that mends it follows.</summary>
    public static readonly IReadOnlyDictionary<string, (string Header, string Body, string Again, string Copy)> Closed = new Dictionary<string, (string, string, string, string)>
    {
        // The order is header, body, again, copy, and ClosedFolder.Ask relies on it: it hands the
        // last two to the overlay as choices 0 and 1, and copies the command on 1. Swapped labels
        // would compile and make the button for trying again copy instead. Either answer leads
        // back to the check for something closed, so again needs no code of its own. For "pt-BR"
        // the name becomes "pt-br", and the player sees that body, an empty line and the command.
        // The entry of the fallback language must exist: Ask reads it before each lookup, even
        // when the player's own language is found.
        ["de"] = ("Dein Spielfortschritt lässt sich nicht öffnen!", "Mit diesem Befehl in einem Terminal kann das Spiel ihn wieder lesen:", "Erneut versuchen", "Befehl kopieren"),
        ["en"] = ("Your progress can't be opened!", "With this command in a terminal, the game can read it again:", "Try again", "Copy the command"),
        ["es-mx"] = ("¡No se puede abrir tu progreso!", "Con este comando en una terminal, el juego podrá leerlo de nuevo:", "Reintentar", "Copiar el comando"),
        ["es"] = ("¡No se puede abrir tu progreso!", "Con este comando en un terminal, el juego podrá leerlo de nuevo:", "Reintentar", "Copiar el comando"),
        ["fr"] = ("Impossible d’ouvrir ta progression !", "Avec cette commande dans un terminal, le jeu pourra de nouveau la lire :", "Réessayer", "Copier la commande"),
        ["id"] = ("Progresmu tidak bisa dibuka!", "Dengan perintah ini di terminal, game bisa membacanya lagi:", "Coba lagi", "Salin perintah"),
        ["it"] = ("Impossibile aprire i tuoi progressi!", "Con questo comando in un terminale, il gioco potrà leggerli di nuovo:", "Riprova", "Copia il comando"),
        ["ja"] = ("進行状況を開けません！", "ターミナルで次のコマンドを実行すると、ゲームが再び読み込めるようになります：", "もう一度試す", "コマンドをコピー"),
        ["ko"] = ("진행 상황을 열 수 없습니다!", "터미널에서 이 명령을 실행하면 게임이 다시 읽을 수 있습니다:", "다시 시도", "명령 복사"),
        ["nl"] = ("Je voortgang kan niet worden geopend!", "Met deze opdracht in een terminal kan het spel die weer lezen:", "Opnieuw proberen", "Opdracht kopiëren"),
        ["pt-br"] = ("Não é possível abrir seu progresso!", "Com este comando em um terminal, o jogo consegue lê-lo de novo:", "Tentar de novo", "Copiar o comando"),
        ["pt-pt"] = ("Não é possível abrir o teu progresso!", "Com este comando num terminal, o jogo consegue lê-lo de novo:", "Tentar novamente", "Copiar o comando"),
        ["ru"] = ("Не удаётся открыть прогресс!", "С этой командой в терминале игра снова сможет его прочитать:", "Попробовать снова", "Скопировать команду"),
        ["tr"] = ("İlerlemen açılamıyor!", "Terminalde bu komutla oyun onu yeniden okuyabilir:", "Tekrar dene", "Komutu kopyala"),
        ["zh-cn"] = ("无法打开游戏进度！", "在终端中运行此命令，游戏即可重新读取：", "重试", "复制命令"),
        ["zh-hk"] = ("無法開啟遊戲進度！", "在終端機執行此指令，遊戲便可重新讀取：", "再試一次", "複製指令"),
    };

    /// <summary>What a folder is announced with that went away while the game was on. Its name follows.</summary>
    public static readonly IReadOnlyDictionary<string, (string Header, string Body)> Away = new Dictionary<string, (string, string)>
    {
        // Unlike Locked, where the folder is there and refuses, this is about a folder that is
        // gone. The body says two things that the code showing it has to keep true: progress stays
        // in memory while the folder is missing, and it is lost if the game is closed before the
        // folder returns. The folder's name comes after the colon at the end, although the first
        // sentence already speaks of "this folder"; a translation may order the sentences freely
        // as long as the colon stays last. "ar" and "th" have no entry here.
        ["de"] = ("Der Datenträger mit deinem Spielfortschritt ist weg!", "Das Spiel merkt sich alles, bis dieser Ordner wieder da ist. Schließ es nicht vorher:"),
        ["en"] = ("The disk with your progress is gone!", "The game remembers everything until this folder is back. Don't close it before then:"),
        ["es-mx"] = ("¡El disco con tu progreso ya no está!", "El juego lo recuerda todo hasta que vuelva esta carpeta. No lo cierres antes:"),
        ["es"] = ("¡El disco con tu progreso ya no está!", "El juego lo recuerda todo hasta que vuelva esta carpeta. No lo cierres antes:"),
        ["fr"] = ("Le disque avec ta progression a disparu !", "Le jeu retient tout jusqu’au retour de ce dossier. Ne le ferme pas avant :"),
        ["id"] = ("Disk berisi progresmu hilang!", "Game mengingat semuanya sampai folder ini kembali. Jangan tutup sebelum itu:"),
        ["it"] = ("Il disco con i tuoi progressi non c’è più!", "Il gioco ricorda tutto finché questa cartella non torna. Non chiuderlo prima:"),
        ["ja"] = ("進行状況のあるディスクが見つかりません！", "このフォルダーが戻るまで、ゲームがすべてを覚えています。それまで終了しないでください："),
        ["ko"] = ("진행 상황이 있는 디스크가 사라졌습니다!", "이 폴더가 돌아올 때까지 게임이 모두 기억합니다. 그전에는 종료하지 마세요:"),
        ["nl"] = ("De schijf met je voortgang is weg!", "Het spel onthoudt alles tot deze map er weer is. Sluit het niet eerder:"),
        ["pt-br"] = ("O disco com seu progresso sumiu!", "O jogo se lembra de tudo até esta pasta voltar. Não o feche antes disso:"),
        ["pt-pt"] = ("O disco com o teu progresso desapareceu!", "O jogo lembra-se de tudo até esta pasta voltar. Não o feches antes disso:"),
        ["ru"] = ("Диск с прогрессом пропал!", "Игра помнит всё, пока эта папка не вернётся. Не закрывайте её до этого:"),
        ["tr"] = ("İlerlemenin bulunduğu disk kayboldu!", "Bu klasör geri gelene kadar oyun her şeyi hatırlar. O zamana kadar kapatma:"),
        ["zh-cn"] = ("存放进度的磁盘不见了！", "在此文件夹恢复之前，游戏会记住一切。请不要提前关闭游戏："),
        ["zh-hk"] = ("存放進度的磁碟不見了！", "在此資料夾恢復之前，遊戲會記住一切。請不要提前關閉遊戲："),
    };
}
