import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { BattleProxy } from './BattleProxy';
import { FightProxy } from './FightProxy';
import { FightReportInfoCmd } from './FightReportInfoCmd';

/** Battles between partners and rivals: plays back the battles of all game features. */
export const battleFeature: Feature = {
  proxies: [FightProxy, BattleProxy],
  commands: [[FightReportInfoCmd, NotifyName.FIGHT_REPORT_INFO]],
};
