import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteSimpleItemUI } from '#ui/guildFeast/GuildFeastVoteSimpleItem';
import { showCandidate } from './voteCell';

/** Somebody who would be the host, in a line. */
export class GuildFeastVoteSimpleItem extends GuildFeastVoteSimpleItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.btnVote.label = showCandidate(this, candidate);
  }
}
