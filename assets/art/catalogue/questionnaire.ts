import { type Art, art, rect, stroke, verticalGradient } from '../svg';
import type { PictureRule } from './request';

/** Background of a question in the questionnaire. `low` is its lower colour: coral if the answer is missing. */
const heading = (low: string, edge: string): Art =>
  art(690, 60, rect(2, 2, 686, 56, 16, verticalGradient('#fffdf6', low), stroke(edge, 3)));

export const questionnairePictureRules: readonly PictureRule[] = [
  [/^ui\/common\/wj-2$/, () => heading('#fff0d6', '#eccfa6')],
  [/^ui\/common\/wj-3$/, () => heading('#ffdcd6', '#f0807a')],
];
