/** Invented names of towns, clubs and people for a part of the world. */
export interface Region {
  /**
   * Entries must be distinct, because clubOf looks up a town's position to choose the pattern for
   * its club. Reordering the towns therefore gives them other clubs. A league takes 14 towns, and
   * a shorter list would make a smaller league without an error; 'hellenic' has exactly 14.
   * Several leagues draw from the same list, and there the pattern, not the town, tells the clubs
   * apart.
   */
  readonly towns: readonly string[];
  /** Patterns for the names of clubs; "*" is replaced by the town. */
  readonly clubs: readonly string[];
  /**
   * First names and surnames are drawn independently, so the number of possible people is the
   * product of both lists: 8 men and 14 surnames in 'anatolian' give 112. squadOf draws until it
   * has 11 different names from a single region, and its loop would never end if a region had
   * fewer combinations than that.
   */
  readonly men: readonly string[];
  /**
   * Used instead of `men` when personOf is asked for a woman. These lists are shorter, down to 5
   * names, which with 14 surnames still gives 70 people for a squad of 11. Keep this product well
   * above the squad size: the closer it comes, the more draws are repeated because of duplicates.
   */
  readonly women: readonly string[];
  /**
   * Also serves women in regions without `surnamesOfWomen`, which is all of them except 'slavic'.
   * The two lists aren't matched by position: the slavic one has 16 surnames here and 15 forms for
   * women, and personOf picks from just one of them. Pairs are made of two different entries of
   * this list, so it needs at least two, and a repeated surname could be paired with itself.
   */
  readonly surnames: readonly string[];
  /** Surnames of women, where they differ. */
  readonly surnamesOfWomen?: readonly string[];
}

/**
 * Splits at a comma followed by a space, so names may contain spaces, as "Brestovo Polje" does.
 * Where a long list continues on the next line, the first part has to end with ", " inside the
 * quotes; without it, the last name of one line and the first of the next would become one. It
 * must stay above REGIONS, which calls it while the module loads.
 */
const list = (names: string) => names.split(', ');

/**
 * `satisfies` checks every entry against Region but keeps the exact keys, from which RegionName is
 * derived; a type annotation with string keys would lose them. Names are chosen by position with
 * seeded numbers, so the length of a list matters as well as its content: a roll of 0.5 picks
 * index 4 from 8 names but index 5 from 10. Adding one name can thus change many generated
 * participants, even those that don't use it.
 */
export const REGIONS = {
  balkan: {
    towns: list(
      'Drenova, Vrbičani, Liparica, Gornja Sova, Javorac, Kamenik, Brestovo Polje, Orahovica Donja, Zelenbreg, ' +
        'Bistrani, Divljakovac, Travunac, Jasenik, Medveđak, Sunčani Dol, Crnobara, Vetrište, Klenovica, Morinje, Grabovik, ' +
        'Sretenac, Duga Poljana Gornja, Kalinik, Potočani, Vidrište, Borik Stari, Maslinjak, Sokolina, Ljuti Breg, Ravnište',
    ),
    clubs: list(
      'Vihor *, Galeb *, Granit *, Kometa *, Kormoran *, Zvono *, Munja *, Omorika *, Talas *, Jastreb *, Plamen *, Vrelo *',
    ),
    men: list('Luka, Stefan, Nemanja, Vuk, Ognjen, Filip, Uroš, Mihajlo, Andrej, Relja, Bogdan, Pavle'),
    women: list('Mila, Jovana, Teodora, Anđela, Sara, Nina, Katarina, Lena'),
    surnames: list(
      'Drenovac, Liparić, Vetrović, Javorina, Bistrić, Kamenić, Sovilj, Grabovac, Orašanin, Travarić, Klenović, ' +
        'Morinjanin, Zelenović, Brestić, Medvedov, Sunarić, Crnobarac, Jasenković, Divljan, Vrbičanin',
    ),
  },
  english: {
    towns: list(
      'Ashmere, Thornwick, Kelmouth, Dunhallow, Wexcombe, Marlstead, Fenbury, Garrowdale, Pennhurst, Stavelock, ' +
        'Holmbridge, Ravensey, Tarnley, Widdercombe, Saltmere, Easterley, Corbrook, Lindreth, Oxley Cross, Harrowfen',
    ),
    clubs: list(
      '* Town, * Rovers, * Athletic, * Albion, * Wanderers, * Borough, * Vale, * Harriers, * Thistle, * Park',
    ),
    men: list('Callum, Reece, Elliot, Toby, Marcus, Owen, Finlay, Jonah, Dexter, Miles, Rory, Gareth'),
    women: list('Isla, Poppy, Maisie, Freya, Imogen, Tess, Hannah, Bryony'),
    surnames: list(
      'Thornwell, Ashdown, Kelsey, Marlowe, Pennock, Stavely, Ravenhill, Tarnwood, Saltmarsh, Easterbrook, Corbin, ' +
        'Lindry, Harrowby, Wexley, Fenwright, Garroway, Holmby, Oxcombe, Dunhall, Widder',
    ),
  },
  spanish: {
    towns: list(
      'Villaroca, Montesol, Puerto Claro, Santa Lumbre, Valdemora Alta, Peñarroja, Costaluna, Torrealta, Campoverdino, ' +
        'Sierranova, Almeraz, Guadalisa, Olivareda, Lagomar, Castelbravo, San Telmira, Miravega, Arenales Altos',
    ),
    clubs: list('Deportivo *, Atlético *, * CF, Unión *, Juvenil *, Independencia *, Club *, Aurora *'),
    men: list('Iker, Rubén, Álvaro, Gonzalo, Mateo, Emilio, Joaquín, Tomás, Nico, Adrián'),
    women: list('Lucía, Carmen, Alba, Noelia, Inés, Valeria'),
    surnames: list(
      'Villarán, Montesino, Lumbreras, Valdemar, Peñalosa, Torrealba, Sierranieva, Almerán, Guadalís, Olivarda, ' +
        'Lagunero, Castelbrán, Telmiro, Miravente, Arenalba, Costaluz',
    ),
  },
  italian: {
    towns: list(
      'Castelvento, Portorosa, Valdoro, Serravetta, Borgo Lieto, Colleverde, Rocca Lunara, Pietranera, Fontescura, ' +
        'Torre Marena, Lago Bruno, Vignalta, Campodoro, Marina Velata, Ponteluce, Selvarola, Montebrina, Sant’Orsio',
    ),
    clubs: ['*', 'Virtus *', 'Aurora *', '* Calcio', 'Pro *'],
    men: list('Matteo, Lorenzo, Davide, Simone, Riccardo, Tommaso, Elia, Nicolò, Samuele, Edoardo'),
    women: list('Giulia, Chiara, Martina, Elisa, Aurora, Bianca'),
    surnames: list(
      'Castelventi, Portorosi, Valdori, Serravetti, Borgolieto, Colleverdi, Lunarini, Pietraneri, Fontescuri, Marenari, ' +
        'Vignaltoni, Campodori, Velatini, Pontelucci, Selvaroli, Montebrini',
    ),
  },
  german: {
    towns: list(
      'Hohenlinde, Grünwalde, Eichenfurt, Rabenstedt, Altmühren, Kronfelde, Waldenbrück, Sonnweiler, Moorbach, ' +
        'Falkenrode, Tannhausen, Silberau, Nordhagen, Brunnthalen, Hirschloh, Kaltenau, Seewinkel, Steinfurthen',
    ),
    clubs: list('SV *, TSV *, * 04, Sportfreunde *, Rot-Weiß *, VfB *, * 1911, Grün-Gold *'),
    men: list('Jonas, Lennart, Fabian, Moritz, Tobias, Hendrik, Emil, Felix, Anton, Till'),
    women: list('Lena, Johanna, Frieda, Marie, Klara, Svenja'),
    surnames: list(
      'Hohenlindner, Grünwalder, Eichenfurter, Rabensted, Mührenbach, Kronfelder, Waldenbrücker, Sonnweil, Moorbacher, ' +
        'Falkenroder, Tannhauser, Silberauer, Nordhager, Brunnthaler, Hirschloher, Seewinkler',
    ),
  },
  french: {
    towns: list(
      'Montclairval, Saint-Aurel, Villebrume, Rochelande, Port-Lanvec, Beaurivel, Clairefont, Noirmarais, Pontrival, ' +
        'Aubresol, Lacbourg, Grandmarin, Fontarelle, Ormeval, Vermontel, Sablecourt, Trévignolle, Marchelune',
    ),
    clubs: ['AS *', 'Étoile *', 'FC *', 'Racing *', '* Olympique'],
    men: list('Théo, Baptiste, Maxence, Corentin, Hugo, Rémi, Adrien, Loïc, Quentin, Yanis'),
    women: list('Camille, Manon, Élodie, Léa, Margaux, Océane'),
    surnames: list(
      'Clairval, Aurelin, Villebrun, Rochelan, Lanvec, Beaurival, Clairefond, Noirmarest, Pontrivier, Aubresoul, ' +
        'Lacbourg, Grandmarin, Fontarel, Ormevaux, Vermontier, Sablecour',
    ),
  },
  portuguese: {
    towns: list(
      'Vila Serena, Porto Lume, Ribeira Alva, Santa Aurélia, Monte Clarim, Rio Mansinho, Campo Dourado, Lagoa Verdeal, ' +
        'Serra Bonita, Pedra Azulina, Boa Marinha, Vale Formosinho, Ponta Brava, Alto Jardim, São Belmiro, Morro Lindo',
    ),
    clubs: ['* EC', 'Sport *', 'União *', '* FC', 'Estrela de *'],
    men: list('Caio, Thiago, Bruno, Renan, Duarte, Gustavo, Vasco, Murilo, Tiago, Leandro'),
    women: list('Beatriz, Larissa, Inês, Camila, Rafaela, Matilde'),
    surnames: list(
      'Serenato, Lumeira, Ribalva, Aureliano, Clarimundo, Mansinho, Douradinho, Verdeal, Bonitela, Azulino, Marinheira, ' +
        'Formosinho, Bravante, Jardinal, Belmiral, Lindoso',
    ),
  },
  slavic: {
    towns: list(
      'Zielonów, Kamienica Dolna, Brzozowiec, Jasnogród, Dębowa Góra, Rudawiec, Sosnowica, Białorzecze, Javorná, ' +
        'Hradovec, Luhačín, Kamenov, Modřín, Vranovičky, Borovka, Skalnice, Zlatorov, Lipnowo Małe',
    ),
    clubs: list('Orkan *, Iskra *, Gryf *, Meteor *, Bystrina *, Jantar *, Žubr *, Sokol *'),
    men: list('Kacper, Jakub, Marek, Ondřej, Vojtěch, Dawid, Matěj, Szymon, Radek, Patrik'),
    women: list('Zuzana, Kinga, Tereza, Oliwia, Barbora, Hania'),
    surnames: list(
      'Zielonek, Kamienik, Brzozowczyk, Jasnogórny, Dębowiak, Rudawczyk, Sosnowik, Javorník, Hradovec, Luhačín, ' +
        'Kamenář, Modřínek, Vraník, Borovec, Skalník, Zlatník',
    ),
    surnamesOfWomen: list(
      'Zielonková, Kamieniková, Brzozowczyk, Jasnogórna, Dębowiak, Rudawczyk, Javorníková, Hradovcová, Luhačínová, ' +
        'Kamenářová, Modřínková, Vraníková, Borovcová, Skalníková, Zlatníková',
    ),
  },
  nordic: {
    towns: list(
      'Björkvika, Stenhamra, Granlunda, Lövstadt, Skogsnäset, Ravnsborge, Fjellheima, Sandhavnen, Nordvågen, Elvesund, ' +
        'Tunsjö, Havnbyen, Ulvdalen, Solbakka, Kallsund, Åsmarken, Vesterholma, Lillsanda',
    ),
    clubs: list('* IF, * BK, IK *, * FF, * SK, * IL, * GF, Norrsken *'),
    men: list('Elias, Axel, Sander, Mikkel, Emil, Viktor, Aksel, Joakim, Oskari, Noah'),
    women: list('Astrid, Freja, Ingrid, Linnea, Signe, Aino'),
    surnames: list(
      'Björkvall, Stenhamn, Granlund-Ås, Lövstad, Skognes, Ravnsborg, Fjellheim, Sandhavn, Nordvåg, Elvesund, Tunsjö, ' +
        'Havnby, Ulvdal, Solbakk, Kallsund, Vesterholm',
    ),
  },
  anatolian: {
    towns: list(
      'Gümüşdere, Yeşilkayalar, Akçaova, Demirkent, Güneyşehir, Karaçınar, Mavitepe, Kızılırmaklı, Altınkoy, ' +
        'Çamlıdağ, Beyazköprü, Taşlıhan, Denizkule, Ormanözü, Doğukaya, Serintepe',
    ),
    clubs: ['*spor', '* SK', 'Yıldız *', '* Gençlik', 'Anka *'],
    men: list('Emre, Kerem, Berk, Onur, Tolga, Yiğit, Deniz, Cem'),
    women: list('Elif, Zeynep, Defne, Selin, Ece'),
    surnames: list(
      'Gümüşdere, Yeşilkaya, Akçaova, Demirkent, Karaçınar, Mavitepe, Altınkoy, Çamlıdağ, Beyazköprü, Taşlıhan, ' +
        'Denizkule, Ormanözü, Doğukaya, Serintepe',
    ),
  },
  hellenic: {
    towns: list(
      'Kalamitsa, Neochoria, Petrolimani, Elaionas Vorras, Agia Selini, Thalassovouni, Asprokampos, Mavrolithari, ' +
        'Chrysopigi Kato, Ilioupetra, Lefkorema, Anemolofos, Pefkonisi, Kyanoakti',
    ),
    clubs: ['AO *', 'Asteras *', '* FC', 'Doxa *', 'Aetos *'],
    men: list('Nikos, Stavros, Thanos, Petros, Makis, Lefteris, Orestis, Spyros'),
    women: list('Eleni, Danai, Myrto, Ioanna, Thalia'),
    surnames: list(
      'Kalamitsas, Neochoritis, Petrolimanos, Elaionas, Selinakis, Thalassinakos, Asprokampis, Mavrolitharos, ' +
        'Iliopetras, Lefkoremas, Anemolofitis, Pefkonisiotis, Kyanaktis, Chrysopigas',
    ),
  },
  carpathian: {
    towns: list(
      'Valea Lunetei, Piatra Albăstrea, Câmpuleștii Noi, Izvorul Lin, Zöldmeződ, Szélhegyes, Kövesváros, Nagyligeti, ' +
        'Belorechen, Goritsa Dol, Slanchevets, Skalnitsa, Rozova Polyana, Tiszafok, Dealul Verdan, Bradul Mic',
    ),
    clubs: ['* SC', 'Luceafărul *', 'Haladó *', 'Vihar *', '* 1921'],
    men: list('Andrei, Bence, Vlad, Dániel, Radu, Kristian, Máté, Ivaylo'),
    women: list('Ioana, Réka, Elena, Dóra, Viktoria'),
    surnames: list(
      'Lunetescu, Albăstrean, Câmpulean, Izvoreanu, Zöldmezei, Szélhegyi, Kövesvári, Nagyligeti, Belorechki, Goritsov, ' +
        'Skalnitski, Tiszafoki, Verdanescu, Brădulescu',
    ),
  },
  oriental: {
    towns: list(
      'Minatozawa, Hoshikawano, Asahimori, Kitanohama, Aokawara, Tsukimura, Sakuranami, Shirotaki, Haneulsan, ' +
        'Saebyeokri, Namhyeon, Baekrimdo, Qinghelu, Yunshanwan, Longtanxi, Baihuagang',
    ),
    clubs: ['* FC', '* Blue', '* United', '* Phoenix', '* SC'],
    men: list('Haruto, Ren, Sota, Minjun, Jiho, Kaito, Wei, Daiki'),
    women: list('Yui, Hana, Sora, Mei, Jiwoo'),
    surnames: list(
      'Minatozawa, Hoshikawano, Asahimori, Kitanohama, Aokawara, Tsukimura, Sakuranami, Shirotaki, Haneul, Saebyeok, ' +
        'Namhyeon, Baekrim, Qinghe, Yunshan',
    ),
  },
} satisfies Record<string, Region>;

/**
 * Follows the keys above, so a new region can be used in countries.ts at once, and a misspelled
 * one there fails to compile. A region that no country uses would never supply international clubs
 * or players, because sides.ts collects its regions from the countries.
 */
export type RegionName = keyof typeof REGIONS;

/** American teams are named after a town and a mascot. */
export const MASCOTS = list(
  'Herons, Lanterns, Otters, Foxgloves, Ramparts, Comets, Wolverines, Tidebreakers, Sparrows, Ironwoods, Badgers, Gales',
);

/**
 * createSides returns this array itself, without dice or country, so every league with
 * 'esport-teams' has the same 16 teams: those of INT and KOR don't differ, nor do those of
 * different games. As the array is shared, sorting or changing it in place would affect all of
 * these leagues.
 */
export const ESPORT_TEAMS = list(
  'Night Herons, Copper Moth, Static Orchard, Polar Fuse, Amber Kites, Quiet Storm, Velvet Ravens, Lunar Tariff, ' +
    'Ninth Harbour, Paper Tigers, Rust and Roses, Cold Lantern, Vector Foxes, Blue Anvil, Salt Circuit, Echo Basin',
);

/**
 * Each nickname makes one participant, so the list gives 16 per league, and the nickname keeps
 * them distinct even if two get the same town. The position decides where the town comes from:
 * even indexes, such as Maki at 0, get an English one, and odd indexes, such as Zola at 1, get one
 * from the country's region. Inserting a name shifts this for all that follow.
 */
export const NICKNAMES = list(
  'Maki, Zola, Trix, Bumi, Orfi, Kobra, Nilo, Deki, Plex, Rumi, Vanto, Siki, Jarbo, Tilt, Moro, Fenix',
);
