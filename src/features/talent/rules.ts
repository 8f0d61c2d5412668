import { AttrSrcParamRefMgr } from '#data/ref/tables/CommonRefs';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { eEFFECT_TYPE, eITEM_TYPE } from '#framework/enums/items';
import { BuildingMoneySkillRefMgr } from '../building/BuildingRefs';
import {
  FettersSkillRefMgr,
  SkillConfigRefMgr,
  TalentAureoleRefMgr,
  TalentLevelRefMgr,
  TalentMapRefMgr,
  TalentMaxRefMgr,
  TalentProficiencyRefMgr,
  TalentRefMgr,
  TalentStarRefMgr,
} from './TalentRefs';
import { TalentRules } from './TalentRules';

/** The rules of partners over the client's tables. */
export const rules = new TalentRules({
  talent: (id) => TalentRefMgr.it.getTalentRefById(id),
  level: (refId, level) => TalentLevelRefMgr.it.getTalentLevelRefById(refId, level),
  stars: (refId) => TalentStarRefMgr.it.stepsOf(refId),
  most: (grade, star) => TalentMaxRefMgr.it.getTalentMaxRefById(grade, star),
  points: () => TalentProficiencyRefMgr.it.getAllRefs(),
  aureoles: (order) => TalentAureoleRefMgr.it.rowsOf(order),
  skill: (id, level) => SkillConfigRefMgr.it.getSkillConfigRefById(id, level),
  shopSkill: (id, level) => BuildingMoneySkillRefMgr.it.getBuildingMoneySkillRefById(id, level),
  bond: (id) => FettersSkillRefMgr.it.getFettersSkillRefById(id),
  page: (grade, level) => TalentMapRefMgr.it.getTalentMapRefById(grade, level),
  trainingItems: () =>
    ItemRefMgr.it.getItemRefs(eITEM_TYPE.training).filter((row) => row.effectType === eEFFECT_TYPE.training),
  weights: () => AttrSrcParamRefMgr.it.listRefs(),
});
