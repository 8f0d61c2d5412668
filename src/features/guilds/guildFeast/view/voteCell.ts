import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { HomePreviewScript } from '#features/town/home/view/HomePreviewScript';
import { ECommonState } from '#framework/enums/views';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdGuildFeastStatus, type CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

interface Cell {
  readonly container: Node;
  readonly lblName: Label;
  readonly lblVotes: Label;
  readonly boxSee: Node;
  readonly btnVote: Button;
}

/**
 * Returns whether the player has voted for this candidate, and the `state` of the vote: `Can` vote, `Already` voted for
 * this candidate, or `No` votes left. `No` takes precedence over `Already`.
 */
function voteState(playerId: number): { readonly state: ECommonState; readonly hasVoted: boolean } {
  const { voteTimes = 0, votePlayerIds = [] } = GuildFeastProxy.re.getPlayerInfo() ?? {};
  const hasVoted = votePlayerIds.includes(playerId);
  if (voteTimes >= GuildFeastRefMgr.it.getConfigRef().voteNum) return { state: ECommonState.No, hasVoted };
  return { state: hasVoted ? ECommonState.Already : ECommonState.Can, hasVoted };
}

/** Fills a list item with the data of a candidate for the feast's host. Returns the label for the vote button. */
export function showCandidate(cell: Cell, candidate: CmdGuildFeastVoteInfo): string {
  const { playerId, playerName, num } = candidate;
  const { state, hasVoted } = voteState(playerId);
  cell.lblName.text = playerName;
  cell.lblVotes.text = `${Language.m44} ${num}`;
  cell.btnVote.gray = state !== ECommonState.Can;
  cell.btnVote.clickHandler = () => vote(cell.btnVote, candidate);
  cell.container.addScript(HomePreviewScript).update(playerId);
  cell.boxSee.offAllCaller(cell);
  cell.boxSee.on('click', cell, (tap: PointerEvent) => void ManorProxy.re.visitFeastPlayerManor(tap, playerId));
  return hasVoted ? Language.m36 : Language.m37;
}

function vote(control: Node, { playerId, playerName }: CmdGuildFeastVoteInfo): void {
  const { state } = voteState(playerId);
  if (GuildFeastProxy.re.getGuildFeastVO().status !== CmdGuildFeastStatus.Guild_Feast_Vote) {
    gameHooks.showTips(Language.m63);
  } else if (state === ECommonState.No) gameHooks.showTips(Language.m38);
  else if (state === ECommonState.Already) gameHooks.showTips(Language.m39);
  else {
    UIHelper.showGameTipsDialog({
      content: StringUtil.format(Language.m45, playerName),
      hideCloseBtn: true,
      confirm: () => void submit(control, () => GuildFeastProxy.re.sendGuildFeatsVotey(playerId)),
    });
  }
}
