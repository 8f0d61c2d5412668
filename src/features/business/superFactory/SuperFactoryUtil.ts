import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber, getConstantRefNumbers } from '#data/ref/constants';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { PrivilegeProxy } from '#features/payments/privilege/PrivilegeProxy';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { SuperFactoryProxy } from './SuperFactoryProxy';
import { type SuperFactoryRef, type SuperFactoryRewardRef, SuperFactoryRewardRefMgr } from './SuperFactoryRefs';
import { isTeamFull } from './SuperFactoryRules';

export class SuperFactoryUtil {
  static getSuperFactoryReward = (level: number, product: number): SuperFactoryRewardRef | undefined =>
    SuperFactoryRewardRefMgr.it.getAllRefs().find((row) => row.level === level && row.product === product);

  /** Ids of all partners who work in a factory. */
  static getDispatchTalentRefId = (): number[] =>
    SuperFactoryProxy.re.getSuperFactoryInfoVOs().flatMap(({ talentRefId }) => talentRefId);

  static isOpen = ({ refId, level, systemPrivilegeRefId }: SuperFactoryRef): boolean =>
    GlobalData.player.level >= level ||
    PrivilegeProxy.re.isEffectiveById(systemPrivilegeRefId) ||
    SuperFactoryProxy.re.getSuperFactoryInfoVO(refId) !== undefined;

  /** Maximum number of raids on one production. Lower if the player has the guard privilege. */
  static get plunderLimit(): number {
    const [limit = 0, guarded = limit] = getConstantRefNumbers('canPlunderCount', '_');
    return PrivilegeProxy.re.isEffectiveByType(PrivilegeType.guard) ? guarded : limit;
  }

  /** Number of raids that the player can still make today. */
  static get plundersLeft(): number {
    return Math.max(0, getConstantRefNumber('plunderOtherCount') - SuperFactoryProxy.re.getPlunderedCount());
  }

  /** Partners who have reached the minimum level for factories and raids, the strongest first. */
  static skilledTalents(): TalentInfoVO[] {
    const least = getConstantRefNumber('superFactoryTalentMinLevel');
    return TalentProxy.re.talentInfoVOs.filter(({ level }) => level >= least).sort((a, b) => b.power - a.power);
  }

  /** Partners who have reached the minimum level for factory work and don't work in a factory yet. */
  static freeWorkers(): TalentInfoVO[] {
    const busy = SuperFactoryUtil.getDispatchTalentRefId();
    return SuperFactoryUtil.skilledTalents().filter(({ talentRefId }) => !busy.includes(talentRefId));
  }

  /** Partners who have reached the minimum level for raids and can still join a raid today. */
  static readyRaiders = (): TalentInfoVO[] =>
    SuperFactoryUtil.skilledTalents().filter(({ talentRefId }) => SuperFactoryProxy.re.raidsLeftOf(talentRefId) > 0);

  /** Shows the result of the automatic selection as a tip: the team is complete, or too few partners are available. */
  static tellChoice(team: readonly number[]): void {
    const least = getConstantRefNumber('superFactoryTalentMinLevel');
    gameHooks.showTips(isTeamFull(team) ? Language.x130 : StringUtil.format(Language.tooFewReady, least));
  }

  static powerOf = (team: readonly number[]): number =>
    team.reduce((sum, id) => sum + (id > 0 ? FightUtil.getTalentPower(id) : 0), 0);
}
