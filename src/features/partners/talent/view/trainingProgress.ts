import { fullAttributeName } from '#features/partners/fight/attributes';
import type { TrainingStat } from '#kit/cell/PartnerTraining';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentUtil } from '../TalentUtil';

/** Lists a partner's trainable attributes, each with its current training value and limit. */
export const trainingProgress = ({ talentRefId }: TalentInfoVO): TrainingStat[] =>
  (TalentUtil.getTrainingData(talentRefId) ?? []).map(([type, now, most]) => ({
    name: fullAttributeName(type),
    now,
    most,
  }));
