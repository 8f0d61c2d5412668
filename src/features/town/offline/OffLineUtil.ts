import { GlobalData } from '#data/player/GlobalData';
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { paidOfflineMinutes } from './OffLineRules';

/** Maximum time in seconds for which the shops earn money offline. Depends on the player's social rank. */
export const maxOfflineSeconds = (): number =>
  PlayerIdentityRefMgr.it.getPlayerIdentityRefById(GlobalData.player.identityRefId)?.lastOfflineTime ?? 0;

/** Income of the shops while the player was away. Only for display: the server has already paid it. */
export const offlineIncome = (): number =>
  FightUtil.getBuildingTotalDollarProfit() * paidOfflineMinutes(GlobalData.player.timeAway, maxOfflineSeconds());
