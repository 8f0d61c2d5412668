import type { CmdGuildFeastVoteInfo } from '#protocol/net';
import { GuildFeastVoteSimpleItemUI } from '#ui/guildFeast/GuildFeastVoteSimpleItem';
import { showCandidate } from './voteCell';

/** Compact list item for a candidate who wants to host the feast. */
export class GuildFeastVoteSimpleItem extends GuildFeastVoteSimpleItemUI {
  set dataSource(candidate: CmdGuildFeastVoteInfo) {
    this.btnVote.label = showCandidate(this, candidate);
  }
}
