import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { sumAttributes } from '#features/partners/companion/attributeSets';
import { type AttributeType, rowAttributes } from '#features/partners/fight/AttributeRules';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { fightSources } from '#features/partners/fight/fightSources';
import { VipLevelRefMgr } from '#features/payments/vip/VipRefs';
import { eAttributeType } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { CommonSortUtil } from '#framework/util/CommonSortUtil';
import { StringUtil } from '#framework/util/StringUtil';
import type { PartnerCardData } from '#kit/cell/PartnerCard';
import * as skills from './SkillRules';
import * as strength from './StrengthRules';
import { TalentInfoVO, TalentSkillVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import { TalentRefMgr, TalentStarRefMgr } from './TalentRefs';
import * as rules from './TalentRules';
import { TRAINABLE_ATTRIBUTES, vipLineUpPositions } from './TalentRules';

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def, damageAdd, damageDel } = eAttributeType;

/**
 * Groups of attributes in the breakdown that shows where a partner's attributes come from. Minimum and maximum of the
 * same attribute form a group.
 */
const GROUPS: readonly (readonly AttributeType[])[] = [
  [operate],
  [minAtk, maxAtk],
  [minHp, maxHp],
  [crit],
  [def],
  [damageAdd],
  [damageDel],
];
/** Text keys of the bonus sources in the attribute breakdown: `RATES` for percentages, `VALUES` for fixed bonuses. */
const RATES: readonly TextKey[] = ['w31', 'w32', 'w43', 'w44', 'w192'];
const VALUES: readonly TextKey[] = ['w34', 'w32', 'w36', 'w35', 'w37', 'w38', 'w42', 'w192'];
/** Training, aureoles, partner book and titles: listed as fixed bonuses only in the first three `GROUPS`. */
const FIRST_GROUPS_ONLY: readonly TextKey[] = ['w34', 'w32', 'w38', 'w42'];

/** Source of a partner's attributes, and its amount for one attribute or for an attribute's minimum and maximum. */
export interface BreakdownRow {
  readonly label: string;
  readonly values: readonly number[];
}
/** Sources of attributes: the partner's `own` values, percentages of them (`rates`), and fixed bonuses (`extra`). */
export interface AttributeBreakdown {
  readonly types: readonly AttributeType[];
  readonly own: readonly BreakdownRow[];
  readonly rates: readonly BreakdownRow[];
  readonly extra: readonly BreakdownRow[];
}

/** Row of the popup about a new star: an attribute bonus before (`countOne`) and after (`countTwo`) the upgrade. */
export interface CurrShowVO {
  readonly name: string;
  readonly countOne: string;
  readonly countTwo: string;
}

/** Helpers about partners for views and badges: line-up, costs, skills and attributes. */
export class TalentUtil {
  // Line-up

  /**
   * Lists the positions of the battle line-up: partners, vacant positions, and the next locked position. If `onBattle`
   * is false, lists the partners outside the line-up instead.
   */
  static battleTalents(onBattle: boolean): TalentInfoVO[] {
    const talents = TalentProxy.re.getTypeTalentInfoVOs(onBattle);
    const own = GlobalData.player.playerLevelRef?.maxTalentNum;
    if (!onBattle || !own) return talents;
    const most = TalentUtil.mostPlaces;
    const [extra, nextVip] = TalentUtil.vipUnlock(own);
    const places = Math.min(own + extra, most);
    while (talents.length < places) talents.push(TalentInfoVO.of(0));
    if (places < most) talents.push(TalentInfoVO.of(-1, { unlockString: unlockText(own, nextVip) }));
    return talents;
  }

  private static get mostPlaces(): number {
    return PlayerLevelRefMgr.it.getPlayerLevelRefList().at(-1)?.maxTalentNum ?? 0;
  }

  static vipUnlock = (own: number): readonly [places: number, nextVip: number] =>
    vipLineUpPositions(own, TalentUtil.mostPlaces, GlobalData.player.vipLevel, VipLevelRefMgr.it.getAllRefs());

  /** Whether the battle line-up is full, so that no other partner can join. */
  static isUpBattle(): boolean {
    const own = GlobalData.player.playerLevelRef?.maxTalentNum;
    return !own || TalentProxy.re.getTypeTalentInfoVOs(true).length >= own + TalentUtil.vipUnlock(own)[0];
  }

  /** Partners that the player doesn't have yet. If `all` is false, only those with tokens in the player's bag. */
  static showAllTalents(all: boolean): TalentInfoVO[] {
    const talents = TalentRefMgr.it.getAllRefs().flatMap(({ talentId, available, activeCost }) => {
      const [token] = ItemUtils.design2itemList(activeCost);
      const currTotalNum = token ? ItemProxy.re.getItemCountFromRefId(token.itemRefId) : 0;
      if (!available || TalentProxy.re.getTalentInfoVO(talentId) || (!all && currTotalNum <= 0)) return [];
      return TalentInfoVO.of(talentId, { showTotalNum: token?.count ?? 0, currTotalNum });
    });
    return CommonSortUtil.sortTwoKey(talents, [false, true]);
  }

  // Costs, refunds and tokens

  static getTalentLevelCostNum = rules.levelCost;

  /** Items that the player gets back for resetting a partner. */
  static getRebuildReward(talent: number): ItemVO[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    return own ? ItemUtils.goods2itemList(rules.resetRefund(own.getData())) : [];
  }

  static getFragmentFindTalentRefId = (item: number): number | undefined =>
    TalentRefMgr.it.getAllRefs().find(({ activeCost }) => activeCost.startsWith(`1_${item}_`))?.talentId;
  static getFragmentByTalentRefId = (talent: number): ItemVO | null =>
    ItemUtils.design2itemList(TalentRefMgr.it.getTalentRefById(talent)?.activeCost)[0] ?? null;

  // Skills, training and bonds

  static getTalentSkill(talent: number, level = 1): TalentSkillVO[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    return skills.SKILL_KINDS.flatMap(({ type }) => {
      const id = skills.skillIdOf(talent, type);
      const reached = own?.getSkillLevel(type) ?? -1;
      return id ? new TalentSkillVO(id, type, reached > 0 ? reached : level) : [];
    });
  }

  /** Current training value and limit of each trainable attribute. Null if the player doesn't have the partner. */
  static getTrainingData(talent: number): (readonly [type: AttributeType, value: number, most: number])[] | null {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    const band = own?.getTrainingRef();
    return band
      ? TRAINABLE_ATTRIBUTES.map(([type, column]) => [
          type,
          Math.min(own!.getValueOfAttr(type), band[column]),
          band[column],
        ])
      : null;
  }

  static activationFetters = ({ talentRefId }: TalentInfoVO): number[] =>
    strength.activeBonds(talentRefId, (id) => TalentProxy.re.getTalentInfoVO(id) !== null);
  static activationFettersNum = (talent: TalentInfoVO): number => TalentUtil.activationFetters(talent).length;
  static getFetterAttr = (bonds: readonly number[]): FightAttributionVO => sumAttributes(strength.bondEffects(bonds));

  // Attributes from one source: design table (`Basics`), levels (`Upgrade`), stars, star maps, aureoles or skills

  static getTalentBasicsAttr = ({ ref }: TalentInfoVO): FightAttributionVO => sumAttributes(rowAttributes(ref));
  static getTalentAttrUpgrade = ({ ref, level }: TalentInfoVO): FightAttributionVO =>
    sumAttributes(strength.levelAttributes(ref.lvId, level));
  static getTalentStar = ({ ref, starRefId }: TalentInfoVO): FightAttributionVO =>
    sumAttributes(strength.starEffects(ref.starLvId, starRefId));
  static getPotentialAttr = (talent: TalentInfoVO): FightAttributionVO =>
    sumAttributes(strength.starMapEffects(talent.getData()));
  static getAureoleAdd = (talent: TalentInfoVO): FightAttributionVO =>
    sumAttributes(strength.aureoleEffects(talent.getData()));
  static getPassiveSkillAdd(talent: number): FightAttributionVO {
    const everybody = TalentProxy.re.talentInfoVOs.map((one) => one.getData());
    const own = everybody.find(({ talentRefId }) => talentRefId === talent);
    return sumAttributes(own ? skills.skillBonuses(own, everybody) : []);
  }

  /** Lists how much each source, such as stars or pets, adds to a partner's attributes. Shown in `AttributeDialog`. */
  static getPropDict(talent: number): AttributeBreakdown[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    if (!own) return [];
    const bonuses = fightSources.talentBonuses.map(({ label, of }) => ({ label, set: of(talent) }));
    return GROUPS.map((types, i) => {
      const line = (label: TextKey, read: (type: AttributeType) => number): BreakdownRow => ({
        label: Language[label],
        values: types.map(read),
      });
      const given = (label: TextKey, ratio: boolean): BreakdownRow =>
        line(label, (type) =>
          bonuses.reduce(
            (sum, one) => sum + (one.label === label ? (one.set?.getFightAttrValue(type, ratio) ?? 0) : 0),
            0,
          ),
        );
      const isShown = (label: TextKey): boolean =>
        (i < 3 || !FIRST_GROUPS_ONLY.includes(label)) && (i > 0 || label !== 'w192');
      return {
        types,
        own: [
          line('w45', (type) => TalentUtil.getTalentBasicsAttr(own).getFightAttrValue(type)),
          line('w30', (type) => TalentUtil.getTalentAttrUpgrade(own).getFightAttrValue(type)),
          line('w31', (type) => TalentUtil.getTalentStar(own).getFightAttrValue(type)),
        ],
        rates: RATES.map((label) => given(label, true)),
        extra: VALUES.filter(isShown).map((label) => given(label, false)),
      };
    });
  }

  /** Power of a partner without upgrades, as a number. The player needn't have the partner. */
  static getTalentAttributionVO(talent: number): number {
    const beginner = {
      talentRefId: talent,
      skillInfos: skills.SKILL_KINDS.map(({ type }) => ({ skillType: type, level: 1 })),
    };
    return strength.power(beginner, strength.partnerAttributes(beginner, skills.skillBonuses(beginner, [beginner])));
  }

  /** Star bonuses of a partner after `step` upgrade steps and after one more, for the popup about a new star. */
  static getBookStarCountByStar(talent: number, step: number): CurrShowVO[] {
    const refId = TalentRefMgr.it.getTalentRefById(talent)?.starLvId ?? 0;
    const next = TalentStarRefMgr.it.getTalentStarRef2ById(talent, step + 1) ? step + 1 : step;
    const [before, after] = [step, next].map((at) => sumAttributes(strength.starEffects(refId, at)));
    const range = (set: FightAttributionVO, from: AttributeType, to: AttributeType): string =>
      `${set.getFightAttrValue(from)}-${set.getFightAttrValue(to)}`;
    const percent = (set: FightAttributionVO, type: AttributeType): string =>
      `${Math.floor(set.getAttrVOByType(type).tenThousand / 100)}%`;
    const row = (label: TextKey, text: (set: FightAttributionVO) => string): CurrShowVO => ({
      name: Language[label],
      countOne: text(before!),
      countTwo: text(after!),
    });
    return [
      row('p145', (set) => range(set, minHp, maxHp)),
      row('p146', (set) => range(set, minAtk, maxAtk)),
      row('m30', (set) => percent(set, operate)),
      row('p147', (set) => percent(set, maxHp)),
      row('p148', (set) => percent(set, maxAtk)),
    ];
  }

  /** Converts a partner to the data that a `PartnerCard` shows: name, quality, level and stars. */
  static cardOf(talent: TalentInfoVO): PartnerCardData {
    const { ref, order, level, star } = talent;
    return { talentId: ref.talentId, name: ref.name, quality: order + 1, level: level || undefined, stars: star };
  }
}

/** Text that tells which player level or VIP level unlocks the next line-up position. */
function unlockText(own: number, nextVip: number): string {
  const row = PlayerLevelRefMgr.it.getPlayerLevelRefList().find(({ maxTalentNum }) => maxTalentNum === own + 1);
  const byLevel = row ? StringUtil.format(Language.p37, row.level) : '';
  if (gameHooks.hideRecharge() || nextVip <= 0) return byLevel + Language.p39;
  return `${byLevel ? byLevel + Language.p133 : ''}VIP${nextVip}\n${Language.p39}`;
}
