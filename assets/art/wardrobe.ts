import type { ArmAngles } from './body';
import type { garmentOrnaments } from './clothes/bodices';
import type { clothMotifs } from './clothes/cloth';
import type { coatParts } from './clothes/coats';
import type { bottomParts, dressParts, topParts } from './clothes/dresses';
import type { handheldParts } from './clothes/handhelds';
import type { hairParts, headwearParts } from './clothes/heads';
import type { dressTrainParts, earringParts, necklaceParts } from './clothes/jewels';
import type { shoeParts, sockParts } from './clothes/shoes';
import type { PictureParts } from './family';
import type { Look } from './head';

/** Printed pattern of a garment. `hem`: only along the lower edge. `panels`: stripes that widen downwards. */
export type ClothPrint = 'plain' | 'hem' | 'scattered' | 'stripes' | 'checks' | 'panels';

export interface Cloth {
  /** Colours of the main fabric, the second fabric, the edges, and the highlights. */
  readonly dyes: readonly [main: string, second: string, trim: string, accent: string];
  readonly weave: 'cotton' | 'wool' | 'silk' | 'gauze';
  /** Motif that is printed or embroidered on the fabric. */
  readonly mark: keyof typeof clothMotifs;
  readonly ornament: keyof typeof garmentOrnaments;
}

/** Suit (a named set of clothes): its fabric, and the background of its pictures */
export interface Suit extends Cloth {
  /** Background for pictures of the suit. `dye` also colours the background of the suit's icon. */
  readonly backdrop: { readonly place: string; readonly hour: string; readonly weather: string; readonly dye: string };
}

type Dyes = Cloth['dyes'];
const cloth = (dyes: Dyes, weave: Cloth['weave'], mark: Cloth['mark'], ornament: Cloth['ornament']): Cloth => ({
  dyes,
  weave,
  mark,
  ornament,
});
const at = (place: string, hour: string, weather: string, dye: string): Pick<Suit, 'backdrop'> => ({
  backdrop: { place, hour, weather, dye },
});

/** Suits by number: the last three digits of their garments' ids. */
export const suits: Readonly<Record<number, Suit>> = {
  101: {
    ...cloth(['#e8434c', '#ffb84f', '#ffe6b0', '#f7a021'], 'silk', 'lantern', 'tassel'),
    ...at('street', 'evening', 'wishes', 'coral'),
  },
  102: {
    ...cloth(['#5f9c80', '#a9673f', '#f4ead2', '#e9b54f'], 'cotton', 'leaf', 'bow'),
    ...at('study', 'noon', 'clear', 'mint'),
  },
  103: {
    ...cloth(['#9fd3b4', '#fbe7c4', '#f2a58e', '#e8756f'], 'silk', 'leaf', 'flower'),
    ...at('teaHills', 'morning', 'blossom', 'jade'),
  },
  104: {
    ...cloth(['#f6c652', '#fff0c4', '#fff8e2', '#d8475e'], 'silk', 'star', 'gem'),
    ...at('ballroom', 'evening', 'clear', 'gold'),
  },
  105: {
    ...cloth(['#9d80cf', '#dccdf2', '#f5ecff', '#6e4fa8'], 'silk', 'blossom', 'none'),
    ...at('alley', 'noon', 'rain', 'lilac'),
  },
  106: {
    ...cloth(['#3f9c8c', '#a6e27c', '#e8ffb4', '#ffe45c'], 'gauze', 'leaf', 'flower'),
    ...at('grove', 'night', 'wishes', 'indigo'),
  },
  107: {
    ...cloth(['#a9cdf2', '#dfeeff', '#ffffff', '#6f8fd8'], 'silk', 'snow', 'gem'),
    ...at('temple', 'night', 'snow', 'sky'),
  },
  108: {
    ...cloth(['#14808c', '#2fb59a', '#f8d264', '#f0a92e'], 'silk', 'eye', 'gem'),
    ...at('garden', 'evening', 'clear', 'jade'),
  },
  109: {
    ...cloth(['#5a6c8e', '#8c5a3c', '#f3e3c6', '#d99b45'], 'wool', 'dot', 'none'),
    ...at('harbour', 'morning', 'clear', 'sky'),
  },
  110: {
    ...cloth(['#b23a48', '#6a4132', '#f8e3b4', '#e8b04a'], 'wool', 'star', 'none'),
    ...at('orchard', 'noon', 'blossom', 'coral'),
  },
  111: {
    ...cloth(['#41497f', '#e0718f', '#fff0ea', '#e2506e'], 'wool', 'blossom', 'bow'),
    ...at('terrace', 'morning', 'blossom', 'rose'),
  },
  112: {
    ...cloth(['#f59ab8', '#ffe1e6', '#ffd86e', '#e8558a'], 'gauze', 'blossom', 'flower'),
    ...at('garden', 'noon', 'blossom', 'rose'),
  },
  118: {
    ...cloth(['#d8492f', '#fbb865', '#fff0d0', '#ffcb52'], 'silk', 'maple', 'tassel'),
    ...at('temple', 'evening', 'autumn', 'coral'),
  },
  119: {
    ...cloth(['#8cc77a', '#fff2cf', '#fffdf2', '#f2a24f'], 'cotton', 'leaf', 'bow'),
    ...at('farm', 'morning', 'clear', 'coral'),
  },
  120: {
    ...cloth(['#7f68cc', '#cdbcf7', '#f7f0ff', '#ffd673'], 'gauze', 'star', 'gem'),
    ...at('arbour', 'night', 'clear', 'indigo'),
  },
  121: {
    ...cloth(['#5f86b4', '#f6f0e6', '#e8f2f8', '#2f5f98'], 'silk', 'leaf', 'tassel'),
    ...at('stage', 'noon', 'clear', 'sky'),
  },
  122: {
    ...cloth(['#2f6ea6', '#f6f1e4', '#f7c95c', '#e2505a'], 'silk', 'eye', 'none'),
    ...at('stage', 'noon', 'clear', 'coral'),
  },
  123: {
    ...cloth(['#f79a4e', '#4fae9c', '#fff3dc', '#e8506a'], 'silk', 'blossom', 'flower'),
    ...at('stage', 'morning', 'clear', 'mint'),
  },
  124: {
    ...cloth(['#f2b8cf', '#c9b6f2', '#ffe9b8', '#e0a03c'], 'gauze', 'star', 'gem'),
    ...at('cloudSea', 'evening', 'blossom', 'plum'),
  },
  125: {
    ...cloth(['#f2708c', '#6fc7d6', '#fff2cc', '#f7b43c'], 'silk', 'dot', 'bow'),
    ...at('fairground', 'noon', 'clear', 'sky'),
  },
  126: {
    ...cloth(['#3d4468', '#c9ccd8', '#f2d9a0', '#e8b85a'], 'silk', 'star', 'none'),
    ...at('street', 'night', 'clear', 'gold'),
  },
  141: {
    ...cloth(['#f7a1b5', '#fff0e6', '#ffe3d0', '#e8557a'], 'silk', 'blossom', 'bow'),
    ...at('lake', 'morning', 'blossom', 'sky'),
  },
  142: {
    ...cloth(['#7fa08a', '#f2ead8', '#fff8ea', '#c98a4a'], 'cotton', 'leaf', 'flower'),
    ...at('grove', 'morning', 'clear', 'plum'),
  },
  143: {
    ...cloth(['#4a5bb8', '#a9b8f4', '#f4f0ff', '#ffe08a'], 'gauze', 'star', 'gem'),
    ...at('lake', 'night', 'wishes', 'gold'),
  },
  144: {
    ...cloth(['#c2303c', '#3a3348', '#f6cf7c', '#ff8a4c'], 'silk', 'lantern', 'tassel'),
    ...at('rampart', 'evening', 'clear', 'gold'),
  },
  145: {
    ...cloth(['#3f86d6', '#a6dcf6', '#fff2d8', '#f28aa8'], 'silk', 'eye', 'gem'),
    ...at('lake', 'evening', 'clear', 'mint'),
  },
  146: {
    ...cloth(['#f2603c', '#fffaf2', '#ffe2c4', '#f7b234'], 'silk', 'dot', 'bow'),
    ...at('pond', 'noon', 'clear', 'sky'),
  },
  147: {
    ...cloth(['#dbe6f4', '#9fb6dc', '#ffffff', '#6c86bc'], 'gauze', 'snow', 'tassel'),
    ...at('cloudSea', 'night', 'clear', 'indigo'),
  },
  148: {
    ...cloth(['#a8285c', '#f3b6c6', '#f7d98c', '#e8508a'], 'silk', 'blossom', 'flower'),
    ...at('ballroom', 'evening', 'blossom', 'rose'),
  },
  149: {
    ...cloth(['#f0a028', '#d83a34', '#fff4dc', '#2f8f86'], 'wool', 'lantern', 'tassel'),
    ...at('market', 'noon', 'clear', 'jade'),
  },
  150: {
    ...cloth(['#343c5e', '#c9574e', '#f4efe6', '#d9a94a'], 'wool', 'leaf', 'bow'),
    ...at('alley', 'morning', 'blossom', 'coral'),
  },
  151: {
    ...cloth(['#7a4fb0', '#c19be8', '#fbe7b0', '#f4b53f'], 'silk', 'star', 'gem'),
    ...at('observatory', 'night', 'clear', 'lilac'),
  },
  152: {
    ...cloth(['#8fb9c9', '#eef6f4', '#fffaf0', '#e9c987'], 'gauze', 'dot', 'none'),
    ...at('moonPalace', 'night', 'clear', 'jade'),
  },
  153: {
    ...cloth(['#e2404e', '#fff2e6', '#fffaf4', '#f7b43c'], 'wool', 'blossom', 'tassel'),
    ...at('market', 'evening', 'snow', 'coral'),
  },
  154: {
    ...cloth(['#d8478f', '#8c6be0', '#ffe9cf', '#ffb938'], 'gauze', 'blossom', 'gem'),
    ...at('magpieBridge', 'night', 'clear', 'coral'),
  },
};

/** Fabrics of garments that belong to no suit, by the last three digits of their ids. */
const singles: Readonly<Record<number, Cloth>> = {
  12: cloth(['#76a5dd', '#c98a6a', '#fff6e6', '#ffdf9a'], 'cotton', 'blossom', 'bow'),
  201: cloth(['#f0b060', '#ffe0b0', '#fff4e0', '#f08a6a'], 'cotton', 'blossom', 'bow'),
  202: cloth(['#ee6f8a', '#ffb7c4', '#fff3ea', '#c94468'], 'cotton', 'blossom', 'bow'),
  203: cloth(['#7d6fd0', '#c9bff5', '#efe9ff', '#f7b2c8'], 'silk', 'dot', 'bow'),
  204: cloth(['#c4b8ee', '#8f9be0', '#ffffff', '#fff3b0'], 'gauze', 'star', 'gem'),
  205: cloth(['#86b86a', '#d9c08a', '#fff4d0', '#f08a5a'], 'cotton', 'blossom', 'none'),
  206: cloth(['#fff4ea', '#f2dccc', '#ffffff', '#e2a545'], 'cotton', 'dot', 'none'),
  207: cloth(['#e0525c', '#ffb3a0', '#fff0d0', '#f2b53c'], 'silk', 'dot', 'tassel'),
  208: cloth(['#fff6e8', '#f08a4a', '#ffffff', '#e26a3a'], 'cotton', 'dot', 'none'),
  209: cloth(['#b98a5e', '#6f4a3a', '#efd9b8', '#5d3b30'], 'wool', 'dot', 'none'),
};

const fallbackDyes: readonly Dyes[] = [
  ['#ee6f74', '#ffb3a8', '#fff0cf', '#f2b53c'],
  ['#5fb6a4', '#c4ecd8', '#fff4d8', '#ef7d92'],
  ['#8f7bd6', '#d9cdf7', '#fff0f4', '#f6b04c'],
  ['#5a93d8', '#bfdcf8', '#fff6e0', '#f7916f'],
  ['#f5b04c', '#ffe0a0', '#fffaf0', '#d9576a'],
  ['#f7a0b8', '#ffdce4', '#fffaf4', '#8a78d2'],
  ['#b9577f', '#f0b3c8', '#ffe6c8', '#f2b53c'],
  ['#7fbf7a', '#d4ecb4', '#fffbe0', '#e8756f'],
  ['#f2e2c8', '#e8a89a', '#fffaf0', '#b9577f'],
];
const fallbackWeaves = ['cotton', 'silk', 'wool', 'cotton', 'gauze'] as const;
const fallbackMarks = ['blossom', 'dot', 'star', 'leaf'] as const;
const fallbackOrnaments = ['bow', 'flower', 'none', 'gem', 'tassel'] as const;

/** Fabric of a garment, by the last three digits of its id. Unlisted numbers get a fabric derived from the number. */
export const clothOf = (number: number): Cloth =>
  suits[number] ??
  singles[number] ??
  cloth(
    fallbackDyes[number % fallbackDyes.length]!,
    fallbackWeaves[(number >> 2) % fallbackWeaves.length]!,
    fallbackMarks[(number >> 1) % fallbackMarks.length]!,
    fallbackOrnaments[(number >> 3) % fallbackOrnaments.length]!,
  );

/** Design of a garment: the name of the chosen variant for each of its parts. */
type Design<P extends PictureParts> = { readonly [Part in keyof P]: keyof P[Part] & string };
type Designs<P extends PictureParts> = Readonly<Record<number, Design<P>>>;

type DressDesign = Design<typeof dressParts>;
type SkirtDesign = Omit<Design<typeof bottomParts>, 'cut'>;
const plainSkirt = {
  shape: 'aline',
  flare: 'easy',
  length: 'knee',
  hem: 'even',
  tiers: 'one',
  print: 'plain',
  over: 'none',
} as const satisfies SkirtDesign;

/** Creates the design of a dress. `rest` lists only the parts that differ from a plain dress. */
const dress = (
  neck: DressDesign['neck'],
  sleeve: DressDesign['sleeve'],
  reach: DressDesign['reach'],
  rest: Partial<DressDesign>,
): DressDesign => ({
  ...plainSkirt,
  waist: 'natural',
  neck,
  sleeve,
  reach,
  ...rest,
});

const dresses: Designs<typeof dressParts> = {
  12: dress('collar', 'puff', 'short', { flare: 'full', hem: 'waves', print: 'scattered' }),
  101: dress('stand', 'puff', 'short', { shape: 'bell', flare: 'full', hem: 'waves', tiers: 'three', print: 'hem' }),
  103: dress('crossed', 'wide', 'long', { flare: 'full', length: 'ankle', over: 'sash', print: 'hem' }),
  104: dress('bare', 'none', 'short', {
    shape: 'bell',
    flare: 'grand',
    length: 'floor',
    hem: 'scallops',
    over: 'veil',
    print: 'hem',
  }),
  105: dress('stand', 'cap', 'short', { shape: 'slim', flare: 'sleek', length: 'calf', print: 'scattered' }),
  106: dress('straps', 'none', 'short', { flare: 'wide', length: 'knee', hem: 'uneven', tiers: 'two', waist: 'high' }),
  107: dress('halter', 'none', 'short', {
    shape: 'mermaid',
    flare: 'full',
    length: 'floor',
    hem: 'waves',
    print: 'hem',
    waist: 'low',
  }),
  108: dress('square', 'tight', 'elbow', {
    shape: 'tulip',
    flare: 'full',
    length: 'floor',
    hem: 'petals',
    over: 'scales',
  }),
  112: dress('bare', 'trumpet', 'long', {
    shape: 'bell',
    flare: 'wide',
    length: 'ankle',
    hem: 'petals',
    tiers: 'two',
    print: 'hem',
  }),
  118: dress('crossed', 'wide', 'long', {
    flare: 'wide',
    length: 'floor',
    hem: 'waves',
    over: 'veil',
    print: 'scattered',
  }),
  119: dress('square', 'puff', 'short', { flare: 'full', hem: 'scallops', print: 'checks', over: 'sash' }),
  120: dress('halter', 'trumpet', 'elbow', { flare: 'wide', length: 'calf', hem: 'waves', over: 'veil', print: 'hem' }),
  121: dress('crossed', 'water', 'long', { flare: 'easy', length: 'floor', over: 'sash', print: 'hem' }),
  124: dress('bare', 'none', 'short', { flare: 'full', length: 'floor', hem: 'waves', tiers: 'three', over: 'veil' }),
  125: dress('ruff', 'puff', 'short', {
    shape: 'bell',
    flare: 'wide',
    length: 'knee',
    hem: 'scallops',
    print: 'panels',
  }),
  126: dress('round', 'none', 'short', {
    shape: 'slim',
    flare: 'easy',
    length: 'knee',
    hem: 'petals',
    tiers: 'three',
    waist: 'low',
  }),
  141: dress('crossed', 'wide', 'elbow', { flare: 'full', length: 'calf', hem: 'petals', tiers: 'two', over: 'sash' }),
  142: dress('round', 'tight', 'long', { flare: 'full', length: 'ankle', hem: 'waves', print: 'hem' }),
  143: dress('oneShoulder', 'none', 'short', {
    flare: 'grand',
    length: 'floor',
    hem: 'waves',
    over: 'veil',
    print: 'hem',
  }),
  145: dress('halter', 'none', 'short', { shape: 'tulip', flare: 'full', length: 'calf', hem: 'uneven', over: 'veil' }),
  146: dress('round', 'trumpet', 'elbow', { shape: 'bell', flare: 'wide', length: 'mini', hem: 'waves', tiers: 'two' }),
  147: dress('crossed', 'wide', 'long', { shape: 'slim', flare: 'easy', length: 'floor', print: 'hem' }),
  148: dress('crossed', 'water', 'long', {
    shape: 'bell',
    flare: 'wide',
    length: 'floor',
    hem: 'petals',
    over: 'sash',
    print: 'scattered',
    waist: 'high',
  }),
  151: dress('square', 'trumpet', 'long', {
    flare: 'wide',
    length: 'floor',
    hem: 'scallops',
    print: 'hem',
    waist: 'high',
  }),
  152: dress('crescent', 'water', 'long', {
    flare: 'full',
    length: 'ankle',
    hem: 'waves',
    tiers: 'three',
    over: 'veil',
  }),
  153: dress('stand', 'tight', 'long', { shape: 'bell', flare: 'full', length: 'knee', hem: 'scallops', print: 'hem' }),
  154: dress('crossed', 'trumpet', 'elbow', {
    flare: 'grand',
    length: 'floor',
    hem: 'scallops',
    over: 'sash',
    print: 'scattered',
  }),
};

const tops: Designs<typeof topParts> = {
  102: { neck: 'collar', sleeve: 'bishop', reach: 'long', print: 'plain', tail: 'short' },
  109: { neck: 'collar', sleeve: 'cap', reach: 'elbow', print: 'stripes', tail: 'short' },
  110: { neck: 'stand', sleeve: 'tight', reach: 'long', print: 'plain', tail: 'long' },
  111: { neck: 'collar', sleeve: 'puff', reach: 'short', print: 'plain', tail: 'short' },
  122: { neck: 'crossed', sleeve: 'tight', reach: 'long', print: 'scattered', tail: 'short' },
  123: { neck: 'stand', sleeve: 'wide', reach: 'elbow', print: 'scattered', tail: 'long' },
  144: { neck: 'stand', sleeve: 'bishop', reach: 'long', print: 'hem', tail: 'long' },
  149: { neck: 'stand', sleeve: 'cap', reach: 'elbow', print: 'stripes', tail: 'short' },
  150: { neck: 'ruff', sleeve: 'bishop', reach: 'long', print: 'plain', tail: 'short' },
};

const bottoms: Designs<typeof bottomParts> = {
  102: { ...plainSkirt, cut: 'skirt', flare: 'full', length: 'calf', over: 'bib' },
  109: { ...plainSkirt, cut: 'wide', over: 'braces' },
  110: { ...plainSkirt, cut: 'breeches' },
  111: { ...plainSkirt, cut: 'skirt', flare: 'full', length: 'mini', hem: 'scallops', print: 'checks' },
  122: { ...plainSkirt, cut: 'skirt', shape: 'tulip', flare: 'full', length: 'calf', hem: 'petals', print: 'hem' },
  123: { ...plainSkirt, cut: 'skirt', flare: 'full', length: 'ankle', hem: 'waves', over: 'apron' },
  144: { ...plainSkirt, cut: 'breeches', length: 'ankle' },
  149: { ...plainSkirt, cut: 'wide' },
  150: { ...plainSkirt, cut: 'skirt', flare: 'full', print: 'panels' },
};

const coats: Designs<typeof coatParts> = {
  107: { cut: 'cape', length: 'hip', collar: 'stand' },
  109: { cut: 'waistcoat', length: 'short', collar: 'lapels' },
  110: { cut: 'open', length: 'long', collar: 'stand' },
  111: { cut: 'open', length: 'short', collar: 'lapels' },
  122: { cut: 'armour', length: 'short', collar: 'stand' },
  124: { cut: 'plumage', length: 'hip', collar: 'stand' },
  142: { cut: 'sleeveless', length: 'long', collar: 'shawl' },
  144: { cut: 'sleeveless', length: 'long', collar: 'stand' },
  145: { cut: 'plumage', length: 'short', collar: 'stand' },
  147: { cut: 'cape', length: 'knee', collar: 'stand' },
  149: { cut: 'open', length: 'short', collar: 'stand' },
  150: { cut: 'swallow', length: 'short', collar: 'lapels' },
  153: { cut: 'quilted', length: 'short', collar: 'stand' },
  209: { cut: 'open', length: 'hip', collar: 'shawl' },
};

const shoes: Designs<typeof shoeParts> = {
  12: { toe: 'round', shaft: 'pump', finish: 'flower', sole: 'flat' },
  101: { toe: 'round', shaft: 'pump', finish: 'flower', sole: 'platform' },
  102: { toe: 'round', shaft: 'low', finish: 'strap', sole: 'flat' },
  103: { toe: 'pointed', shaft: 'pump', finish: 'mark', sole: 'flat' },
  104: { toe: 'pointed', shaft: 'pump', finish: 'mark', sole: 'heel' },
  105: { toe: 'round', shaft: 'pump', finish: 'flower', sole: 'heel' },
  106: { toe: 'square', shaft: 'low', finish: 'ribbons', sole: 'platform' },
  107: { toe: 'pointed', shaft: 'low', finish: 'ribbons', sole: 'heel' },
  109: { toe: 'square', shaft: 'ankle', finish: 'laces', sole: 'flat' },
  110: { toe: 'pointed', shaft: 'high', finish: 'strap', sole: 'heel' },
  111: { toe: 'square', shaft: 'tied', finish: 'penny', sole: 'platform' },
  112: { toe: 'pointed', shaft: 'pump', finish: 'flower', sole: 'heel' },
  118: { toe: 'pointed', shaft: 'pump', finish: 'mark', sole: 'platform' },
  119: { toe: 'round', shaft: 'ankle', finish: 'laces', sole: 'platform' },
  120: { toe: 'pointed', shaft: 'low', finish: 'mark', sole: 'heel' },
  121: { toe: 'round', shaft: 'pump', finish: 'mark', sole: 'flat' },
  122: { toe: 'round', shaft: 'high', finish: 'mark', sole: 'platform' },
  123: { toe: 'round', shaft: 'low', finish: 'flower', sole: 'flat' },
  124: { toe: 'pointed', shaft: 'pump', finish: 'ribbons', sole: 'heel' },
  125: { toe: 'round', shaft: 'tied', finish: 'strap', sole: 'platform' },
  126: { toe: 'pointed', shaft: 'low', finish: 'strap', sole: 'heel' },
  141: { toe: 'round', shaft: 'pump', finish: 'ribbons', sole: 'flat' },
  142: { toe: 'round', shaft: 'ankle', finish: 'strap', sole: 'flat' },
  143: { toe: 'pointed', shaft: 'tied', finish: 'ribbons', sole: 'heel' },
  144: { toe: 'pointed', shaft: 'high', finish: 'ribbons', sole: 'platform' },
  145: { toe: 'pointed', shaft: 'tied', finish: 'mark', sole: 'heel' },
  146: { toe: 'round', shaft: 'pump', finish: 'strap', sole: 'platform' },
  147: { toe: 'round', shaft: 'low', finish: 'mark', sole: 'flat' },
  148: { toe: 'pointed', shaft: 'pump', finish: 'flower', sole: 'platform' },
  149: { toe: 'square', shaft: 'ankle', finish: 'mark', sole: 'platform' },
  150: { toe: 'pointed', shaft: 'ankle', finish: 'laces', sole: 'heel' },
  151: { toe: 'pointed', shaft: 'pump', finish: 'strap', sole: 'platform' },
  152: { toe: 'pointed', shaft: 'low', finish: 'flower', sole: 'flat' },
  153: { toe: 'round', shaft: 'ankle', finish: 'flower', sole: 'platform' },
  154: { toe: 'pointed', shaft: 'tied', finish: 'flower', sole: 'heel' },
  205: { toe: 'round', shaft: 'tied', finish: 'flower', sole: 'flat' },
};

const hair: Designs<typeof hairParts> = {
  12: { back: 'long', fringe: 'airy', dye: 'umber' },
  101: { back: 'rings', fringe: 'straight', dye: 'black' },
  102: { back: 'braids', fringe: 'airy', dye: 'chestnut' },
  103: { back: 'loops', fringe: 'curtain', dye: 'umber' },
  104: { back: 'updo', fringe: 'sweep', dye: 'gold' },
  105: { back: 'lowBun', fringe: 'sweep', dye: 'ink' },
  106: { back: 'wavy', fringe: 'curtain', dye: 'teal' },
  107: { back: 'river', fringe: 'straight', dye: 'silver' },
  108: { back: 'tower', fringe: 'curtain', dye: 'ink' },
  110: { back: 'ponytail', fringe: 'sweep', dye: 'chestnut' },
  112: { back: 'halfUp', fringe: 'curtain', dye: 'rose' },
  118: { back: 'halfUp', fringe: 'sweep', dye: 'chestnut' },
  119: { back: 'twinBuns', fringe: 'airy', dye: 'honey' },
  120: { back: 'curls', fringe: 'sweep', dye: 'plum' },
  121: { back: 'river', fringe: 'curtain', dye: 'black' },
  123: { back: 'loops', fringe: 'airy', dye: 'ink' },
  124: { back: 'updo', fringe: 'curtain', dye: 'ink' },
  125: { back: 'rings', fringe: 'airy', dye: 'honey' },
  126: { back: 'bob', fringe: 'sweep', dye: 'ink' },
  141: { back: 'rings', fringe: 'curtain', dye: 'ink' },
  142: { back: 'halfUp', fringe: 'airy', dye: 'umber' },
  143: { back: 'wavy', fringe: 'sweep', dye: 'silver' },
  144: { back: 'ponytail', fringe: 'straight', dye: 'black' },
  145: { back: 'halfUp', fringe: 'curtain', dye: 'ink' },
  146: { back: 'twinBuns', fringe: 'airy', dye: 'chestnut' },
  147: { back: 'long', fringe: 'curtain', dye: 'silver' },
  148: { back: 'tower', fringe: 'sweep', dye: 'plum' },
  149: { back: 'ponytail', fringe: 'airy', dye: 'umber' },
  150: { back: 'lowBun', fringe: 'straight', dye: 'umber' },
  151: { back: 'updo', fringe: 'sweep', dye: 'umber' },
  152: { back: 'loops', fringe: 'airy', dye: 'silver' },
  153: { back: 'twinBuns', fringe: 'straight', dye: 'black' },
  154: { back: 'loops', fringe: 'sweep', dye: 'plum' },
  201: { back: 'curls', fringe: 'airy', dye: 'honey' },
};

const headwear: Designs<typeof headwearParts> = {
  101: { worn: 'lanterns' },
  104: { worn: 'tiara' },
  106: { worn: 'wreath' },
  108: { worn: 'feathers' },
  109: { worn: 'flatCap' },
  112: { worn: 'flowers' },
  118: { worn: 'maples' },
  119: { worn: 'straw' },
  120: { worn: 'pin' },
  121: { worn: 'brilliants' },
  122: { worn: 'plumes' },
  125: { worn: 'petalHat' },
  126: { worn: 'cloche' },
  141: { worn: 'branch' },
  142: { worn: 'antlers' },
  148: { worn: 'peony' },
  151: { worn: 'dipper' },
  153: { worn: 'snowballs' },
  203: { worn: 'satinBow' },
};

const socks: Designs<typeof sockParts> = {
  111: { top: 'knee', pattern: 'mark' },
  119: { top: 'calf', pattern: 'plain' },
  125: { top: 'knee', pattern: 'stripes' },
  146: { top: 'calf', pattern: 'mark' },
  208: { top: 'calf', pattern: 'stripes' },
};

const earrings: Designs<typeof earringParts> = {
  103: { drop: 'sprout', size: 'large' },
  105: { drop: 'blossoms', size: 'large' },
  107: { drop: 'icicle', size: 'large' },
  118: { drop: 'maple', size: 'large' },
  120: { drop: 'blossoms', size: 'small' },
  121: { drop: 'pearl', size: 'large' },
  143: { drop: 'comets', size: 'large' },
  146: { drop: 'bubbles', size: 'large' },
  147: { drop: 'icicle', size: 'small' },
  152: { drop: 'crescent', size: 'large' },
  154: { drop: 'comets', size: 'small' },
  206: { drop: 'pearl', size: 'small' },
};

const necklaces: Designs<typeof necklaceParts> = {
  104: { pendant: 'stars', chain: 'fine', drop: 'short' },
  106: { pendant: 'jar', chain: 'fine', drop: 'long' },
  126: { pendant: 'knot', chain: 'pearls', drop: 'waist' },
  148: { pendant: 'peony', chain: 'pearls', drop: 'short' },
  151: { pendant: 'chart', chain: 'fine', drop: 'long' },
  207: { pendant: 'lock', chain: 'ring', drop: 'long' },
};

const handhelds: Designs<typeof handheldParts> = {
  101: { thing: 'rabbit' },
  102: { thing: 'satchel' },
  103: { thing: 'roundFan' },
  105: { thing: 'umbrella' },
  108: { thing: 'featherFan' },
  123: { thing: 'handkerchief' },
  141: { thing: 'parasol' },
  202: { thing: 'bouquet' },
};

const trains: Designs<typeof dressTrainParts> = {
  108: { make: 'feathers' },
  112: { make: 'petals' },
  124: { make: 'ribbons' },
  143: { make: 'starlight' },
  145: { make: 'plumes' },
  152: { make: 'moonlight' },
  154: { make: 'streamers' },
  204: { make: 'veil' },
};

interface Stance extends Partial<Pick<Look, 'expression' | 'lean'>> {
  /** Pose of the free arm. Ignored if the suit includes something to hold. */
  readonly hold?: ArmAngles;
}
/** Facial expression, lean and arm pose of the player's character, by suit number. */
export const suitStances: Readonly<Record<number, Stance>> = {
  101: { expression: 'happy', lean: -3 },
  102: { expression: 'gentle', lean: 3 },
  103: { expression: 'gentle', lean: -4 },
  104: { hold: { arm: 10, forearm: 12 }, lean: 3 },
  105: { expression: 'gentle', lean: 4 },
  106: { hold: { arm: 26, forearm: 18 }, expression: 'happy', lean: -4 },
  107: { expression: 'gentle', lean: 2 },
  108: { lean: -2 },
  109: { hold: { arm: 24, forearm: -58 }, expression: 'happy', lean: 4 },
  110: { hold: { arm: 42, forearm: -84 }, lean: -3 },
  111: { hold: { arm: 12, forearm: 46 }, expression: 'happy', lean: 5 },
  112: { hold: { arm: 16, forearm: 8 }, expression: 'happy', lean: 4 },
  118: { hold: { arm: 24, forearm: 30 }, expression: 'gentle', lean: -4 },
  119: { hold: { arm: 40, forearm: 84 }, expression: 'happy', lean: -4 },
  120: { hold: { arm: 30, forearm: 16 }, expression: 'gentle', lean: 4 },
  121: { hold: { arm: 30, forearm: -70 }, expression: 'gentle', lean: -3 },
  122: { hold: { arm: 44, forearm: -96 }, expression: 'happy', lean: 3 },
  123: { expression: 'happy', lean: 5 },
  124: { hold: { arm: 34, forearm: 30 }, expression: 'gentle', lean: -4 },
  125: { hold: { arm: 30, forearm: 30 }, expression: 'happy', lean: 4 },
  126: { hold: { arm: 40, forearm: -80 }, lean: -4 },
  141: { expression: 'happy', lean: 4 },
  142: { hold: { arm: 20, forearm: 40 }, expression: 'gentle', lean: -3 },
  143: { hold: { arm: 34, forearm: 22 }, expression: 'gentle', lean: 3 },
  144: { hold: { arm: 44, forearm: -92 }, lean: -4 },
  145: { hold: { arm: 26, forearm: 20 }, expression: 'gentle', lean: 3 },
  146: { hold: { arm: 34, forearm: 60 }, expression: 'happy', lean: -5 },
  147: { expression: 'gentle', lean: -2 },
  148: { hold: { arm: 20, forearm: -30 }, expression: 'gentle', lean: 4 },
  149: { hold: { arm: 44, forearm: -90 }, expression: 'happy', lean: 4 },
  150: { hold: { arm: 14, forearm: 40 }, lean: -3 },
  151: { hold: { arm: 38, forearm: 40 }, expression: 'gentle', lean: -3 },
  152: { hold: { arm: 28, forearm: 24 }, expression: 'gentle', lean: 4 },
  153: { hold: { arm: 34, forearm: 92 }, expression: 'happy', lean: 4 },
  154: { hold: { arm: 36, forearm: 18 }, expression: 'happy', lean: -3 },
};

/** Role of a colour in a fabric's `dyes`: main fabric, second fabric, edges or highlights. */
export type DyeRole = 'main' | 'second' | 'trim' | 'accent';
/** Main colours of garments, by kind and suit number. Unlisted garments use the fabric's `main` colour. */
export const garmentMainDyes: Readonly<Partial<Record<GarmentKind, Readonly<Record<number, DyeRole>>>>> = {
  top: {
    102: 'trim',
    109: 'trim',
    110: 'trim',
    111: 'trim',
    122: 'second',
    123: 'accent',
    144: 'second',
    149: 'trim',
    150: 'trim',
  },
  bottom: { 109: 'second', 110: 'trim', 111: 'second', 123: 'second', 144: 'second', 149: 'second', 150: 'second' },
  socks: { 111: 'trim', 119: 'second' },
  shoes: {
    12: 'second',
    102: 'second',
    104: 'accent',
    106: 'second',
    109: 'second',
    110: 'second',
    112: 'accent',
    119: 'accent',
    146: 'accent',
    147: 'accent',
    148: 'accent',
    149: 'accent',
    153: 'second',
  },
  dress: { 142: 'second', 153: 'second' },
};

/** Designs of garments, by kind and by the last three digits of their ids. Other garments get a generated design. */
export const garmentDesigns = {
  hair,
  headwear,
  coat: coats,
  top: tops,
  bottom: bottoms,
  dress: dresses,
  socks,
  shoes,
  earrings,
  necklace: necklaces,
  handheld: handhelds,
  train: trains,
} as const;
export type GarmentKind = keyof typeof garmentDesigns;
