import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerLevelRefMgr } from '#data/ref/tables/PlayerRefs';
import { sumOf } from '#features/partners/companion/attributeSets';
import { type AttributeType, attributesOf } from '#features/partners/fight/AttributeRules';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { sources } from '#features/partners/fight/sources';
import { VipLevelRefMgr } from '#features/payments/vip/VipRefs';
import { eAttributeType } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { CommonSortUtil } from '#framework/util/CommonSortUtil';
import { StringUtil } from '#framework/util/StringUtil';
import type { Partner } from '#kit/cell/PartnerCard';
import * as skills from './SkillRules';
import * as strength from './StrengthRules';
import { TalentInfoVO, TalentSkillVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import { TalentRefMgr, TalentStarRefMgr } from './TalentRefs';
import * as rules from './TalentRules';
import { TRAINED, vipPlaces } from './TalentRules';

const { operate, minAtk, maxAtk, minHp, maxHp, crit, def, damageAdd, damageDel } = eAttributeType;

/** How a partner's values are explained, group by group. */
const GROUPS: readonly (readonly AttributeType[])[] = [
  [operate],
  [minAtk, maxAtk],
  [minHp, maxHp],
  [crit],
  [def],
  [damageAdd],
  [damageDel],
];
/** The lines of each group. */
const RATES: readonly TextKey[] = ['w31', 'w32', 'w43', 'w44', 'w192'];
const VALUES: readonly TextKey[] = ['w34', 'w32', 'w36', 'w35', 'w37', 'w38', 'w42', 'w192'];
/** Lines that only the first three groups have, and those that the first one lacks. */
const OF_SCALED: readonly TextKey[] = ['w34', 'w32', 'w38', 'w42'];

/** One line: a label, and a value for each attribute of its group. */
export interface ValueLine {
  readonly label: string;
  readonly values: readonly number[];
}
/** Of a group: her own values, the ratios on them, and what comes on top. */
export interface ValueGroup {
  readonly types: readonly AttributeType[];
  readonly own: readonly ValueLine[];
  readonly rates: readonly ValueLine[];
  readonly extra: readonly ValueLine[];
}

/** A value that changes with the next step. */
export interface CurrShowVO {
  readonly name: string;
  readonly countOne: string;
  readonly countTwo: string;
}

/** The rules of partners, for views and badges. */
export class TalentUtil {
  // The line-up

  /** Everybody in the line-up, free places, and the next one that opens; or those who aren't in it. */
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
    vipPlaces(own, TalentUtil.mostPlaces, GlobalData.player.vipLevel, VipLevelRefMgr.it.getAllRefs());

  /** Nobody else can join the line-up. */
  static isUpBattle(): boolean {
    const own = GlobalData.player.playerLevelRef?.maxTalentNum;
    return !own || TalentProxy.re.getTypeTalentInfoVOs(true).length >= own + TalentUtil.vipUnlock(own)[0];
  }

  /** Who may still come; without `all` only those of whom she has tokens. */
  static showAllTalents(all: boolean): TalentInfoVO[] {
    const talents = TalentRefMgr.it.getAllRefs().flatMap(({ talentId, available, activeCost }) => {
      const [token] = ItemUtils.design2itemList(activeCost);
      const currTotalNum = token ? ItemProxy.re.getItemCountFromRefId(token.itemRefId) : 0;
      if (!available || TalentProxy.re.getTalentInfoVO(talentId) || (!all && currTotalNum <= 0)) return [];
      return TalentInfoVO.of(talentId, { showTotalNum: token?.count ?? 0, currTotalNum });
    });
    return CommonSortUtil.sortTwoKey(talents, [false, true]);
  }

  // Costs

  static getTalentLevelCostNum = rules.levelCost;

  /** What a reset gives back. */
  static getRebuildReward(talent: number): ItemVO[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    return own ? ItemUtils.goods2itemList(rules.refund(own.getData())) : [];
  }

  static getFragmentFindTalentRefId = (item: number): number | undefined =>
    TalentRefMgr.it.getAllRefs().find(({ activeCost }) => activeCost.startsWith(`1_${item}_`))?.talentId;
  static getFragmentByTalentRefId = (talent: number): ItemVO | null =>
    ItemUtils.design2itemList(TalentRefMgr.it.getTalentRefById(talent)?.activeCost)[0] ?? null;

  // What she can do

  static getTalentSkill(talent: number, level = 1): TalentSkillVO[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    return skills.SKILLS.flatMap(({ type }) => {
      const id = skills.skillIdOf(talent, type);
      const reached = own?.getSkillLevel(type) ?? -1;
      return id ? new TalentSkillVO(id, type, reached > 0 ? reached : level) : [];
    });
  }

  /** Of each attribute that can be trained: how far she is, and how far she can go. */
  static getTrainingData(talent: number): (readonly [type: AttributeType, value: number, most: number])[] | null {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    const band = own?.getTrainingRef();
    return band
      ? TRAINED.map(([type, column]) => [type, Math.min(own!.getValueOfAttr(type), band[column]), band[column]])
      : null;
  }

  static activationFetters = ({ talentRefId }: TalentInfoVO): number[] =>
    strength.activeBonds(talentRefId, (id) => TalentProxy.re.getTalentInfoVO(id) !== null);
  static activationFettersNum = (talent: TalentInfoVO): number => TalentUtil.activationFetters(talent).length;
  static getFetterAttr = (bonds: readonly number[]): FightAttributionVO => sumOf(strength.bondEffects(bonds));

  // Where her values come from

  static getTalentBasicsAttr = ({ ref }: TalentInfoVO): FightAttributionVO => sumOf(attributesOf(ref));
  static getTalentAttrUpgrade = ({ ref, level }: TalentInfoVO): FightAttributionVO =>
    sumOf(strength.levelAttributes(ref.lvId, level));
  static getTalentStar = ({ ref, starRefId }: TalentInfoVO): FightAttributionVO =>
    sumOf(strength.starEffects(ref.starLvId, starRefId));
  static getPotentialAttr = (talent: TalentInfoVO): FightAttributionVO =>
    sumOf(strength.potentialEffects(talent.getData()));
  static getAureoleAdd = (talent: TalentInfoVO): FightAttributionVO => sumOf(strength.aureoleEffects(talent.getData()));
  static getPassiveSkillAdd(talent: number): FightAttributionVO {
    const everybody = TalentProxy.re.talentInfoVOs.map((one) => one.getData());
    const own = everybody.find(({ talentRefId }) => talentRefId === talent);
    return sumOf(own ? skills.passiveEffects(own, everybody) : []);
  }

  /** Everything that makes up her values, for the page that explains them. */
  static getPropDict(talent: number): ValueGroup[] {
    const own = TalentProxy.re.getTalentInfoVO(talent);
    if (!own) return [];
    const bonuses = sources.talentBonuses.map(({ label, of }) => ({ label, set: of(talent) }));
    return GROUPS.map((types, i) => {
      const line = (label: TextKey, read: (type: AttributeType) => number): ValueLine => ({
        label: Language[label],
        values: types.map(read),
      });
      const given = (label: TextKey, ratio: boolean): ValueLine =>
        line(label, (type) =>
          bonuses.reduce(
            (sum, one) => sum + (one.label === label ? (one.set?.getFightAttrValue(type, ratio) ?? 0) : 0),
            0,
          ),
        );
      const isShown = (label: TextKey): boolean => (i < 3 || !OF_SCALED.includes(label)) && (i > 0 || label !== 'w192');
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

  /** What anybody would be worth at the beginning, owned or not. */
  static getTalentAttributionVO(talent: number): number {
    const beginner = {
      talentRefId: talent,
      skillInfos: skills.SKILLS.map(({ type }) => ({ skillType: type, level: 1 })),
    };
    return strength.power(beginner, strength.attributes(beginner, skills.passiveEffects(beginner, [beginner])));
  }

  /** What a step towards the stars changes. */
  static getBookStarCountByStar(talent: number, step: number): CurrShowVO[] {
    const refId = TalentRefMgr.it.getTalentRefById(talent)?.starLvId ?? 0;
    const next = TalentStarRefMgr.it.getTalentStarRef2ById(talent, step + 1) ? step + 1 : step;
    const [before, after] = [step, next].map((at) => sumOf(strength.starEffects(refId, at)));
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

  /** As grids and line-ups show her. */
  static cardOf(talent: TalentInfoVO): Partner {
    const { ref, order, level, star } = talent;
    return { talentId: ref.talentId, name: ref.name, quality: order + 1, level: level || undefined, stars: star };
  }
}

/** Which level of the player, or of her VIP card, opens the next place. */
function unlockText(own: number, nextVip: number): string {
  const row = PlayerLevelRefMgr.it.getPlayerLevelRefList().find(({ maxTalentNum }) => maxTalentNum === own + 1);
  const byLevel = row ? StringUtil.format(Language.p37, row.level) : '';
  if (gameHooks.hideRecharge() || nextVip <= 0) return byLevel + Language.p39;
  return `${byLevel ? byLevel + Language.p133 : ''}VIP${nextVip}\n${Language.p39}`;
}
