import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { SpineManager } from '#kit/figure/SpineManager';
import { SpineSkeletonEx } from '#kit/figure/SpineSkeletonEx';
import { showStage } from './show';

/** Ten outfits, one for each figure on this page. To test changing clothes, each figure first tries on all of them. */
const outfits = [
  [501101, 502101, 506101, 508101, 511101],
  [501102, 504102, 505102, 508102, 511102],
  [501103, 506103, 508103, 509103, 511103],
  [501105, 506105, 508105, 509105, 511105],
  [501107, 503107, 506107, 508107, 509107],
  [501108, 502108, 506108, 511108, 512108],
  [501110, 503110, 504110, 505110, 508110],
  [503111, 504111, 505111, 507111, 508111],
  [501112, 502112, 506112, 508112, 512112],
  [501012, 506012, 508012, 512204],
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
document.body.dataset.report = `${figures.filter((figure, i) => `${figure.parts}` === `${outfits[i]}`).length} of 10 figures wear their last outfit; ${left.length} files of earlier outfits are still loaded; ${cost.toFixed(1)} ms per frame`;
document.title = 'ready';
