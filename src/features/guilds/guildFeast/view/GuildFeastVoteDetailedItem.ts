import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteDetailedItemUI } from '#ui/guildFeast/GuildFeastVoteDetailedItem';
import { showCandidate } from './voteCell';

/** Somebody who would be the host, with her home. */
export class GuildFeastVoteDetailedItem extends GuildFeastVoteDetailedItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo | null | undefined) {
    if (candidate) this.labVote.text = showCandidate(this, candidate);
  }
}
