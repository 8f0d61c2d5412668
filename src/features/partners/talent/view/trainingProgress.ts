import { fullAttributeName } from '#features/partners/fight/attributes';
import type { TrainingStat } from '#kit/cell/PartnerTraining';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentUtil } from '../TalentUtil';

/** Trained points and limit of each attribute, with its name. */
export const trainingProgress = ({ talentRefId }: TalentInfoVO): TrainingStat[] =>
  (TalentUtil.getTrainingData(talentRefId) ?? []).map(([type, now, most]) => ({
    name: fullAttributeName(type),
    now,
    most,
  }));
