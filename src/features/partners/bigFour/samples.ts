import { SkillConfigRefMgr } from '#features/partners/talent/TalentRefs';

export const sampleViewArguments = {
  BigFourView: () => [1],
  'BigFourView:ladies': () => [2],
  BigFourSkillDescDialog: () => SkillConfigRefMgr.it.getSkillConfigRefById(1301, 1),
};
