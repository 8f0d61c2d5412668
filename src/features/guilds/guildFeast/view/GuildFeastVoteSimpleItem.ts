import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteSimpleItemUI } from '#ui/guildFeast/GuildFeastVoteSimpleItem';
import { showCandidate } from './voteCell';

/** A candidate for host in the compact list. */
export class GuildFeastVoteSimpleItem extends GuildFeastVoteSimpleItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.btnVote.label = showCandidate(this, candidate);
  }
}
