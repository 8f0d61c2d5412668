import { skin } from '../kit';
import { comicPanel } from '../projects/comicPanel';
import { bonusTag, gradeLabel, gradeRibbon, projectIcon, relationMark, workshopStreet } from '../projects/marks';
import type { SkinName } from '../tokens';
import type { PictureRequest, PictureRule } from './request';

const numbersIn = ({ path }: PictureRequest): number[] => (path.match(/\d+/g) ?? []).map(Number);
const WORDS = 'fplyz';
const GRADES = ['fan', 'pu', 'liang', 'you', 'zhuo'];

/** Pictures of investment projects. */
export const investmentPictureRules: readonly PictureRule[] = [
  [
    /^ui\/investmentBg\/\d+\/\d_\d$/,
    (request) => {
      const [trade = 1, page = 1, process = 1] = numbersIn(request);
      return comicPanel(trade, page, process);
    },
  ],
  [
    /^icon\/investment\/\d+_\d$/,
    (request) => {
      const [trade = 1, order = 1] = numbersIn(request);
      return projectIcon(trade, order);
    },
  ],
  // Frames in the colour of a project's quality. Quality 1 is green (`item2`), not white (`item1`).
  [/^ui\/investment\/iconbg_yz_0[1-5]$/, ({ number }) => skin(`item${number + 1}` as SkinName)],
  [/^ui\/investment\/yz_\w+_lt$/, ({ name }) => skin(`item${GRADES.indexOf(name.split('_')[1]!) + 2}` as SkinName)],
  [/^ui\/investment\/txt_yz_[fplyz]$/, ({ name }) => gradeLabel(WORDS.indexOf(name.at(-1)!) + 1)],
  [/^ui\/noCompress\/common\/giantshop_img_quality_0\d$/, ({ number }) => gradeRibbon(5 - number)],
  [/^ui\/investment\/gg_1(?:19|20)$/, ({ number }) => relationMark(number === 119)],
  [/^ui\/investment\/yf_29_\d$/, ({ number }) => bonusTag(number === 1)],
  [/^ui\/investment\/street$/, workshopStreet],
];
