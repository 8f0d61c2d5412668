import type { Score, ScoreSection } from './createNotes';

export interface SoundEffect extends Score {
  /** Perceived loudness in decibels. The music has -18. */
  readonly level: number;
  /** Whether the effect is played in a loop. Its file then ends with the pause before the next repetition. */
  readonly loops?: boolean;
}

const effect = (tempo: number, level: number, lines: ScoreSection): SoundEffect => ({
  tempo,
  level,
  sections: [lines],
});

// Sounds of success begin with the first notes of the street's background music: 1, 2, 5.
const success = effect(200, -16, {
  zither: "125--1'----",
  bell: ".....3'----",
  flute: '.....5----',
  lute: '..(135)--(135)----',
  bass: '..1--1----',
});
const failure = effect(130, -19, { flute: '3-2-6,--', lute: '3-2-6,--', bass: '....6,--' });
const levelUp = effect(220, -18, { zither: "(1235)61'--", bell: "..3'--" });

/** Background sound of a shop, which loops softly behind the music. */
const shopNoise = (lines: ScoreSection): SoundEffect => ({ ...effect(80, -36, lines), loops: true });

/** Sound effects by file name. They use the instruments and the scale of the music. */
export const effectScores: Readonly<Record<string, SoundEffect>> = {
  '1dianjianniu': effect(300, -27, { wood: '5' }),
  '5huodejiangli': effect(240, -18, { zither: "1351'--", bell: "...3'5'-" }),
  '7jiesuanchenggong': success,
  '8jiesuanshibai': failure,
  '10yingcaishengji': levelUp,
  '12yanduchenggong': effect(220, -18, { zither: "351'--", bell: "..5'--" }),
  '13yandushiba': effect(200, -20, { lute: '2.6,-', wood: '2,.6,,-' }),
  '15jiesuan2xing': effect(170, -18, { bell: "1'3'--", zither: '13--' }),
  '16jiesuan3xing': effect(170, -18, { bell: "1'3'5'--", zither: '135--' }),
  '17huodefuzhuang': effect(130, -17, {
    zither: "(1,2,3,5,6,)(12356)(1'2'3'5')--",
    bell: "..(3'5')(3'5')--",
    flute: '..5----',
    lute: '..1----',
  }),
  '29kuojianchenggong': effect(200, -16, {
    drum: "5.5.1'",
    bell: "(5'3')(5'3')(5'3')..3'----",
    zither: "..125--1'----",
    lute: '....(135)--(135)----',
    bass: '....1--1----',
  }),
  '30jueseshengxing': effect(132, -16, {
    zither: "(1,2,3,5,)(6,123)(5612)(3561')3'-----",
    flute: "....125--1'-----",
    bell: "....1'---5'-3'---",
    lute: '....(135)----(135)-----',
    bass: '....1----1-----',
  }),
  duijue: effect(150, -17, { drum: '5,.5,.5,5,1-', bass: '6,.6,.1,-6,-', zither: '..6,..1(23)6-', flute: '......6--' }),
  qingdian: effect(150, -17, {
    chords: '1 6 4 1',
    zither: "125--32- | 3---1-6,- | 125--65- | 1'-------",
    flute: "........ | ....5-3- | 1'---6--- | 5-------",
    bell: "..5'--3'--",
    lute: 'a-cb-cb-',
    bass: 'r--r--r-',
    drum: '5,--5.1.(55)',
    shaker: '.11..11.',
  }),
  zhandoushengli: success,
  zhandoushibai: failure,
  // Background sounds of shops 1 to 8: shears, beads, cups, a censer, dough, a watering can, pages, an abacus
  shop1: shopNoise({ wood: '5.5.....5.5.5...........', shaker: '........1...............' }),
  shop2: shopNoise({ bell: "5'..3'........6'.......5'.......", zither: '........(35)............6.......' }),
  shop3: shopNoise({ bell: "3'.......5'3'..............", wood: '....5..............5....' }),
  shop4: shopNoise({ zither: '1.......5.......3.......6,......', bell: "................1'.............." }),
  shop5: shopNoise({ drum: '5,...5,...5,...5,.5,............', shaker: '................1.1.1...........' }),
  shop6: shopNoise({ shaker: '1111............1111............', flute: '........5-6-............3-5-....' }),
  shop7: shopNoise({ shaker: '1.............1.................', wood: '........5,......................' }),
  shop8: shopNoise({ wood: '5565.5..........5655.66.........', bell: "............1'.................." }),
};
