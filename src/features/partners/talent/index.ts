import { dataHooks } from '#data/hooks';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { clock } from '#engine/Clock';
import { fonts } from '#engine/load/fonts';
import { rowAttributes } from '#features/partners/fight/AttributeRules';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { fightSources } from '#features/partners/fight/fightSources';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eTalentPotentialType } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import type { NavigationRequest } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { showAnswerReward } from '#kit/reward/showReward';
import { MusicManager } from '#kit/sound/MusicManager';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { talentCtrlFn } from './badges';
import * as skills from './SkillRules';
import * as strength from './StrengthRules';
import { TalentBookMgr } from './TalentBookMgr';
import type { TalentInfoVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import { TalentRefMgr } from './TalentRefs';
import * as rules from './TalentRules';
import { TalentUtil } from './TalentUtil';

/** Partners: their levels, stars, skills and training, the battle line-up and the partner book. */
export const talentFeature: Feature = {
  proxies: [TalentProxy],
  ways: {
    [eOpenRefId.talent]: 'TalentInfoView',
    [eOpenRefId.talentFormation]: 'TalentInfoView',
    [eOpenRefId.talentTen]: openPartnerPage('TalentBattleInfoDialog'),
    [eOpenRefId.talentHundred]: openPartnerPage('TalentBattleInfoDialog'),
    [eOpenRefId.talentTraining]: openPartnerPage('TalentTrainingDialog'),
    [eOpenRefId.talentAureole]: 'TalentInfoView',
    [eOpenRefId.talentBook]: 'TalentBookDialog',
  },
  badges: Object.values(talentCtrlFn),
  login: {
    [CmdCode.TalentList]: { send: () => TalentProxy.re.sendTalentList() },
    [CmdCode.TalentResetInfo]: { send: () => TalentProxy.re.sendTalentResetInfo() },
  },
  after: {
    [CmdCode.TalentActiveBc]({ newTalent }) {
      if (!newTalent) return;
      const { talentRefId } = newTalent;
      preloadPortrait(talentRefId);
      const queue = DialogViewManager.ins();
      // Don't introduce a partner twice: the recruiting animation already introduces the best new partner.
      const introduce = (): void => {
        if (queue.tellsOf('TalentRecruitEffectView', talentRefId)) return;
        queue.pushWithPriority(DialogViewManager.PriorityTalentActiveBC, 'TalentGetDialog', [talentRefId]);
      };
      // Wait one frame: other dialogs, such as the rewards that included the partner, open first. During a story level,
      // `lag` delays the introduction until the level ends.
      clock.frameOnce(1, newTalent, () => ResultsLagMgr.lag(introduce));
    },
    // Close the partner's page, so that the player sees the changed line-up.
    [CmdCode.TalentOnBattle]: closePartner,
    [CmdCode.TalentOnBattleBc]: closePartner,
    [CmdCode.TalentStarUp]({ talentInfo }) {
      const talent = talentInfo && TalentProxy.re.getTalentInfoVO(talentInfo.talentRefId);
      // Open the dialog only for a new star, not for the upgrade steps between two stars.
      if (talent?.starRef?.stage === 0) ViewMgr.it.push('TalentFurtherSucDialog', [talent]);
    },
    [CmdCode.TalentSkillLevelUp]: () => gameHooks.showTips(Language.p42),
    [CmdCode.TalentAureoleLevelUp]: () => gameHooks.showTips(Language.y107),
    [CmdCode.TalentProficiencyLevelUp]({ proficiencyLevel }) {
      const isSmall = rules.starMapPoint(proficiencyLevel)?.type === eTalentPotentialType.STAR;
      gameHooks.showTips(isSmall ? Language.p774 : Language.p775);
    },
    [CmdCode.TalentStudy]({ success }) {
      gameHooks.showTips(success ? Language.p40 : Language.p41);
      MusicManager.ins().playSound(success ? '12yanduchenggong' : '13yandushiba');
    },
    [CmdCode.TalentReset]: showAnswerReward,
  },
  plug() {
    dataHooks.ownsPartner = (id) => TalentProxy.re.getTalentInfoVO(id) !== null;
    dataHooks.itemScreens.set(eITEM_TYPE.talent, ({ itemRefId }) => ViewMgr.it.push('TalentDetailedView', [itemRefId]));
    registerFightSources();
  },
};

/**
 * Preloads the picture and the name's font for the introduction of a new partner, while other dialogs are still open.
 */
function preloadPortrait(partner: number): void {
  const row = TalentRefMgr.it.getTalentRefById(partner);
  if (!row) return;
  preloadPictures([PathUtil.getPaintingLargeBg(row)]);
  fonts.stateOf('fz', row.name);
}

function closePartner(): void {
  ViewMgr.it.popByName('TalentBattleInfoDialog');
}

/** Creates a function that opens `page` for the partner in `args`, or else for the line-up's strongest partner. */
function openPartnerPage(page: 'TalentBattleInfoDialog' | 'TalentTrainingDialog') {
  return ({ args }: NavigationRequest): void => {
    // A string in `args` isn't a partner: it is only the name of the view from which the player came.
    const talent = Array.isArray(args) ? args : null;
    const [first] = [true, false].flatMap((onBattle) => TalentProxy.re.getTypeTalentInfoVOs(onBattle));
    if (talent || first) ViewMgr.it.push(page, talent ?? [first!.talentRefId]);
  };
}

/** Provides partner data to the calculation of power and income, and adds the bonuses of this feature. */
function registerFightSources(): void {
  const of = (id: number): TalentInfoVO | null => TalentProxy.re.getTalentInfoVO(id);
  const bonus = (label: 'w34' | 'w32' | 'w43' | undefined, read: (talent: TalentInfoVO) => FightAttributionVO) =>
    fightSources.talentBonuses.push({
      label,
      of(id) {
        const talent = of(id);
        return talent && read(talent);
      },
    });
  fightSources.partners = {
    owns: (id) => of(id) !== null,
    lineUp: (onBattle) => TalentProxy.re.getTypeTalentInfoVOs(onBattle).map(({ talentRefId }) => talentRefId),
    idle() {
      TalentProxy.re.isBuilding();
      return TalentProxy.re.talentInfoVOs
        .filter(({ buildingRefId, oldCityIndex }) => buildingRefId <= 0 && oldCityIndex <= 0)
        .map(({ talentRefId }) => talentRefId);
    },
    attribute: (id, type) => TalentProxy.re.getAttrs(id, type),
    power: (id) => TalentProxy.re.getTalentPower(id),
  };
  fightSources.buildingSkill = (id, building) => {
    const talent = of(id);
    return talent ? skills.shopSkillBonus(talent.getData(), building) : 0;
  };
  const own = (id: number, level?: number) => {
    const talent = of(id)?.getData();
    return FightAttrUtil.getAttributeAdd(strength.ownAttributes({ ...talent, level: level ?? talent?.level ?? 0 }));
  };
  fightSources.talentBase = (id, level) => FightAttributionVO.parse(own(id, level));
  // Percentages in `talentBase` don't raise business, attack or hit points, so also add them as a bonus.
  fightSources.talentBonuses.push({
    label: 'w31',
    of(id) {
      const ratios = new FightAttributionVO();
      for (const { attrRefId, tenThousand } of own(id).values()) ratios.setRatio(attrRefId, tenThousand);
      return ratios;
    },
  });
  bonus('w34', (talent) => talent.getValues());
  bonus('w32', TalentUtil.getAureoleAdd);
  bonus('w43', (talent) => TalentUtil.getFetterAttr(TalentUtil.activationFetters(talent)));
  bonus(undefined, TalentUtil.getPotentialAttr);
  fightSources.talentBonuses.push({ label: 'w38', of: () => TalentBookMgr.ins().getValues() });
  fightSources.talentBonuses.push({ label: 'w44', of: (id) => TalentUtil.getPassiveSkillAdd(id) });
  fightSources.talentBonuses.push({
    label: 'w42',
    of: () => FightAttributionVO.parseByArr(rowAttributes(PlayerProxy.re.getTitleTotalAttribution())),
  });
}
