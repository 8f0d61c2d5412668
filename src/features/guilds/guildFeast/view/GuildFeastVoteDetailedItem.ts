import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteDetailedItemUI } from '#ui/guildFeast/GuildFeastVoteDetailedItem';
import { showCandidate } from './voteCell';

/** List item for a candidate who wants to host the feast, with a large preview of the candidate's manor. */
export class GuildFeastVoteDetailedItem extends GuildFeastVoteDetailedItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.labVote.text = showCandidate(this, candidate);
  }
}
