import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteDetailedItemUI } from '#ui/guildFeast/GuildFeastVoteDetailedItem';
import { showCandidate } from './voteCell';

/** A candidate for host, with a large preview of the manor. */
export class GuildFeastVoteDetailedItem extends GuildFeastVoteDetailedItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.labVote.text = showCandidate(this, candidate);
  }
}
