import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';

const CHRYSANTHEMUM = 4;
const god = () => TempleRefMgr.it.getRef(CHRYSANTHEMUM)!;

export const sampleViewArguments = {
  GodBuyDetailDialog: () => CHRYSANTHEMUM,
  GodBuySkillPreDialog: god,
  GodBuyTip: god,
};
