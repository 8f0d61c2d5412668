import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { offlineMinutes } from './OffLineRules';

/** Seconds away that the player's grade has paid. */
export const longestAway = (): number =>
  PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId)?.lastOfflineTime ?? 0;

/** What the shops earned before she came in. The server has paid it already. */
export const offlineIncome = (): number =>
  FightUtil.getBuildingTotalDollarProfit() * offlineMinutes(GlobalData.player.timeAway, longestAway());
