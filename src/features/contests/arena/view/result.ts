import { ItemUtils } from '#data/item/ItemUtils';
import type { Box } from '#engine/ui/Box';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { FightProxy } from '#features/story/battle/FightProxy';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { IdentityHeadItem } from '#kit/player/IdentityHeadItem';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import type { BattlePlayerInfo } from '#protocol/net';
import { ArenaProxy } from '../ArenaProxy';
import { ArenaUtils } from '../ArenaUtils';
import { hourlyIncomeOf } from '../income';

/** UI nodes that the dialogs for won and lost challenges have in common. */
interface ResultUI {
  readonly vHead: IdentityHeadItem;
  readonly lbMyName: Label;
  readonly lbRank: Label;
  readonly lbRankName: Label;
  readonly vEnemy: IdentityHeadItem;
  readonly lbEnemyName: Label;
  readonly lbEnemyRank: Label;
  readonly lbEnemyRankName: Label;
  readonly labRewardNum: Label;
  readonly boxReward: Box;
  readonly listItem: List;
}

/** Shows the new ranks of both players, and the reward of the challenge. */
export function showArenaResult(ui: ResultUI): void {
  const { selfLineup, enemyLineup } = FightProxy.re.fightReport ?? {};
  const { rank, rsp } = ArenaProxy.re;
  const { newRank = 0, enemyRank = 0 } = rank ?? {};
  const income = hourlyIncomeOf(newRank);
  const won = ItemUtils.server2itemList(rsp?.reward);
  showHead(ui.vHead, selfLineup?.player);
  showHead(ui.vEnemy, enemyLineup?.player);
  ui.lbMyName.text = selfLineup?.player?.nickname ?? '';
  ui.lbEnemyName.text = enemyLineup?.player?.nickname ?? '';
  showSeat(ui.lbRank, ui.lbRankName, newRank);
  showSeat(ui.lbEnemyRank, ui.lbEnemyRankName, enemyRank);
  ui.labRewardNum.text = `${income?.count ?? 0}/${Language.p220}`;
  ui.boxReward.visible = won.length > 0;
  showRewardGrid(ui.listItem, won);
}

/** Shows the avatar of a player or a generated opponent. Generated opponents have no avatar frame. */
function showHead(head: IdentityHeadItem, player: BattlePlayerInfo | null | undefined): void {
  if (player && player.playerId > 0) head.setData(player.playerPersonality);
  else head.setDataById(Number.parseInt(player?.figure ?? '', 10) || 0, 0);
}

function showSeat(place: Label, gallery: Label, rank: number): void {
  place.text = StringUtil.format(Language.arenaPlace, rank);
  gallery.text = ArenaUtils.layerNumber(rank)?.ref.buildingName ?? gallery.text;
}
