import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { type Badges, badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import type { Name } from '#framework/facade/EventMap';
import { CmdCode } from '#protocol/codes';
import { RPTalentPath } from './RPTalentPath';
import * as skills from './SkillRules';
import { TalentBookMgr } from './TalentBookMgr';
import type { TalentInfoVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import { TalentStarMapRefMgr, TalentStarRefMgr } from './TalentRefs';
import * as rules from './TalentRules';
import { TRAINABLE_ATTRIBUTES } from './TalentRules';
import { TalentUtil } from './TalentUtil';

const { TalentList, TalentActiveBc, TalentOnBattle, TalentOnBattleBc, TalentReset, TalentLevelUp, TalentStarUp } =
  CmdCode;
const { upType, defalut } = eRpSkinType;
/**
 * Events that can change the partners in the battle line-up. All badges about partners are updated after these events.
 */
const LINE_UP_EVENTS: readonly Name[] = [TalentList, TalentActiveBc, TalentOnBattle, TalentOnBattleBc, TalentReset];
const { GOLD, BiTong, ZhangPu, Miji, BaoDian } = eCURRENCY_INITIAL_TYPE;
const COUNTRIES = [1, 2, 3, 4];

interface PartnerBadge {
  readonly fnId?: number;
  /** Events that update the badge, in addition to `LINE_UP_EVENTS`. */
  readonly on?: readonly Name[];
  readonly items?: readonly number[];
  readonly itemTypes?: readonly number[];
  readonly bag?: boolean;
  readonly skin?: eRpSkinType;
  readonly path: (talent: number) => string;
  readonly isLit: (talent: TalentInfoVO) => boolean;
}

/** Creates the badge for one kind of upgrade. The badge appears on each partner that passes the check `isLit`. */
function partnerBadge({
  fnId = eOpenRefId.talent,
  on = [],
  skin = upType,
  path,
  isLit,
  ...more
}: PartnerBadge): Badges {
  return badges({
    ...more,
    fnId,
    skin,
    on: [...LINE_UP_EVENTS, ...on],
    lights: () => TalentProxy.re.talentInfoVOs.map((one) => [path(one.talentRefId), isLit(one)]),
  });
}

/** Whether the player can pay `cost`, which contains only one kind of item. False if `cost` is empty. */
const canPay = (cost: string): boolean =>
  cost !== '' && ItemUtils.isCostEnough(ItemUtils.design2itemList(cost).slice(0, 1));

/** Whether the player has an item that trains the attribute without exceeding the limit `most`. */
export function checkTraining(talent: number, type: number, most: number): boolean {
  const room = most - (TalentProxy.re.getTalentInfoVO(talent)?.getValueOfAttr(type) ?? 0);
  return (TalentProxy.re.trainingVector.get(type) ?? []).some(
    (item) => rules.trainingItemPoints(item) <= room && ItemUtils.getResItemNum(item) > 0,
  );
}

function canLightPoint(talent: TalentInfoVO): boolean {
  const { talentRefId: id, proficiencyLevel, star } = talent;
  const point = rules.starMapPoint(proficiencyLevel + 1);
  const map = TalentStarMapRefMgr.it.getTalentStarMapRefById(point?.starMap ?? 0);
  if (!point || !map || map.unlockStar > star) return false;
  const price = rules.starMapPointCost(talent.getData(), point);
  return (
    TalentProxy.re.isPotentialEnable(id) &&
    TalentProxy.re.isPotentialAllowUpgrade(id) &&
    price.every((one) => ItemUtils.getResItemNum(one.id) >= one.count)
  );
}

/**
 * Badges for possible upgrades of partners, and for vacant line-up positions (`free`). Partners outside the line-up
 * only have the badges `star` and `book`.
 */
export const talentCtrlFn = {
  levelUp: partnerBadge({
    on: [TalentLevelUp, CmdCode.PlayerBc],
    items: [GOLD],
    path: RPTalentPath.talentOnBattleLevelUpPath,
    isLit: ({ onBattle, level, ref }) =>
      onBattle &&
      level < (GlobalData.player.playerLevelRef?.maxTalentLevel ?? 0) &&
      TalentUtil.getTalentLevelCostNum(ref.growingType, level) <= ItemUtils.getResItemNum(GOLD),
  }),
  star: partnerBadge({
    on: [TalentStarUp],
    itemTypes: [eITEM_TYPE.talentFragment],
    skin: defalut,
    path: RPTalentPath.talentOnBattleStarPath,
    isLit: ({ talentRefId, starRefId, levelCost }) =>
      TalentStarRefMgr.it.getTalentStarRef2ById(talentRefId, starRefId + 1) !== null && canPay(levelCost),
  }),
  skill: badges({
    fnId: eOpenRefId.talent,
    on: [...LINE_UP_EVENTS, TalentStarUp, CmdCode.TalentSkillLevelUp],
    items: [BiTong, ZhangPu, Miji, BaoDian],
    skin: upType,
    lights: () => TalentProxy.re.talentInfoVOs.flatMap(skillLights),
  }),
  potential: partnerBadge({
    fnId: 0,
    on: [TalentStarUp, CmdCode.TalentProficiencyLevelUp],
    bag: true,
    path: RPTalentPath.talentOnBattleBasePotentialPath,
    isLit: (talent) => talent.onBattle && canLightPoint(talent),
  }),
  aureole: partnerBadge({
    fnId: eOpenRefId.talentAureole,
    on: [TalentLevelUp, TalentStarUp, CmdCode.TalentAureoleLevelUp],
    bag: true,
    path: RPTalentPath.talentAureolePath,
    isLit: (talent) =>
      talent.onBattle &&
      TalentProxy.re.isAureoleLevelUp(talent.talentRefId) &&
      (talent.getData().aureole ?? []).some(({ refId, level }) => {
        const cost = rules.aureoleCost(talent.talentRefId, refId ?? 0, level ?? 0);
        return cost !== '' && ItemUtils.isCostEnough(cost);
      }),
  }),
  training: partnerBadge({
    fnId: eOpenRefId.talentTraining,
    on: [TalentLevelUp, CmdCode.TalentTrainingUpdateBc],
    itemTypes: [eITEM_TYPE.training],
    path: (talent) => RPPathMgr.p2(RPTalentPath.talentOnBattleTrainingPath(talent), RPPathMgr.ComBtn),
    isLit: (talent) =>
      talent.onBattle &&
      TRAINABLE_ATTRIBUTES.some(([type, column]) =>
        checkTraining(talent.talentRefId, type, talent.getTrainingRef()[column]),
      ),
  }),
  free: badges({
    fnId: eOpenRefId.talentFormation,
    on: [...LINE_UP_EVENTS, CmdCode.PlayerBc],
    lights: () => {
      const someoneWaits = TalentProxy.re.getTypeTalentInfoVOs(false).length > 0;
      return TalentUtil.battleTalents(true).map(({ talentRefId }, i) => [
        RPTalentPath.talentFreePath(i),
        talentRefId === 0 && someoneWaits,
      ]);
    },
  }),
  book: badges({
    fnId: eOpenRefId.talentBook,
    on: [...LINE_UP_EVENTS, TalentStarUp, CmdCode.TalentBookLevelUp],
    lights: () =>
      COUNTRIES.flatMap((country) =>
        TalentBookMgr.ins()
          .getTalentsOfCountry(country)
          .map((page) => [
            RPTalentPath.bookCountryTalentPath(country, page.talentRefId),
            page.isCanActive() || page.isCanLevelUp(),
          ]),
      ),
  }),
};

function skillLights(talent: TalentInfoVO): [path: string, isLit: boolean][] {
  const { talentRefId: id, onBattle } = talent;
  return TalentUtil.getTalentSkill(id).flatMap((skill) => {
    const cost = skill.getTalentSkillVORef()?.cost ?? '';
    const canGrow = skill.level < skills.maxSkillLevel(talent.getData(), skill.typeSkill);
    return [[RPTalentPath.talentOnBattleSkillPath(id, skill.id), onBattle && canGrow && canPay(cost)]];
  });
}
