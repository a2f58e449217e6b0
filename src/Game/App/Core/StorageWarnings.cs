namespace MAVRO.App.Core;

/// <summary>What a full disk is announced with. It must be readable before any language file is, so it stands here.</summary>
internal static class StorageWarnings
{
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
}
