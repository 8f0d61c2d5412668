import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { questionRef, questionSelectRef, questionTitleRef, questionTitleTypeRef } from './tables';

export type Question = RowOf<typeof questionTitleRef>;
export type QuestionOption = RowOf<typeof questionSelectRef>;

/** Questionnaire with its tables and the player's progress. */
export class QuestionActivity {
  declare readonly activity: DynamicActivityVO;
  declare readonly prizes: readonly RowOf<typeof questionRef>[];
  declare readonly kinds: readonly RowOf<typeof questionTitleTypeRef>[];
  declare readonly questions: readonly Question[];
  declare readonly options: readonly QuestionOption[];
  /** Whether the player has submitted the answers or declined to answer. */
  commit = false;
  reward = false;

  getReward = (): ItemVO[] => ItemUtils.design2itemList(this.prizes[0]?.reward);

  questionOf = (refId: number): Question | undefined => this.questions.find((question) => question.refId === refId);
  optionsOf = ({ refId }: Question): QuestionOption[] => this.options.filter(({ titleId }) => titleId === refId);

  /** Whether the question is a follow-up, shown only after a certain answer to another question. */
  isSecondaryTitleId = (refId: number): boolean =>
    this.options.some(({ secondaryTitleId }) => secondaryTitleId > 0 && secondaryTitleId === refId);
}
