import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteDetailedItemUI } from '#ui/guildFeast/GuildFeastVoteDetailedItem';
import { showCandidate } from './voteCell';

/** Somebody who would be the host, with her home. */
export class GuildFeastVoteDetailedItem extends GuildFeastVoteDetailedItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.labVote.text = showCandidate(this, candidate);
  }
}
