import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { SpineManager } from '#kit/figure/SpineManager';
import { SpineSkeletonEx } from '#kit/figure/SpineSkeletonEx';
import { showStage } from './show';

/** Ten outfits side by side. Each figure has tried on all the others' twice before. */
const outfits = [
  ['dress1', 'shoes1', 'hair1', 'headwear1'],
  ['top2', 'bottom2', 'shoes2', 'hair2', 'headwear2', 'earrings2'],
  ['dress3', 'hair3', 'shoes3', 'headwear3', 'handheld3', 'earrings3'],
  ['dress4', 'hair4', 'train4', 'shoes4', 'necklace4'],
  ['top5', 'bottom5', 'coat5', 'hair5', 'shoes5', 'handheld5'],
  ['dress6', 'hair6', 'headwear6', 'handheld6', 'shoes6'],
  ['top7', 'bottom7', 'hair7', 'shoes7', 'coat7', 'socks7'],
  ['dress8', 'hair8', 'shoes8', 'headwear8', 'earrings8'],
  ['dress9', 'hair9', 'train9', 'shoes9', 'handheld9'],
  ['top10', 'bottom10', 'hair10', 'shoes10', 'headwear10', 'necklace10'],
].map((outfit) => outfit.map((piece) => `dress/newClothes/${piece}/sk.txt`));

const frame = await showStage('#f6dcd4');
const column = innerWidth / 5;
const figures = outfits.map((_, i) => {
  const figure = stage.addChild(SpineSkeletonEx.free());
  figure.pos(((i % 5) + 0.5) * column, (Math.floor(i / 5) + 1) * (innerHeight / 2) - 14);
  return figure.scale(column / 372);
});
await Promise.all(
  figures.map((figure) => new Promise<void>((done) => figure.loadAni('dress/newModelFemale/sk.txt', done))),
);
await Promise.all(
  figures.flatMap((figure, i) =>
    Array.from(
      { length: 20 },
      (_, turn) => new Promise<void>((done) => figure.wear(outfits[(i + turn + 1) % 10]!, done)),
    ),
  ),
);
const start = performance.now();
for (let i = 0; i < 40; i++) frame(16);
const cost = (performance.now() - start) / 40;
SpineManager.releaseRes(true);
const wanted = new Set(outfits.flat());
const left = loader.paths.filter(
  (path) => path.startsWith('dress/newClothes/') && path.endsWith('.txt') && !wanted.has(path),
);
document.body.dataset.report = `${figures.filter((figure, i) => `${figure.parts}` === `${outfits[i]}`).length} of 10 wear what was chosen last; ${left.length} files are left of the others; ${cost.toFixed(1)} ms a frame`;
document.title = 'ready';
