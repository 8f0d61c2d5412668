/*
 * Supplies sample arguments for opening the bargain's view and dialogs without a server.
 */
import { GlobalData } from '#data/player/GlobalData';
import { Hour } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdGuildBargainActivityVO } from '#protocol/net';

const HELPERS = 8;

/**
 * Returns a function, so the player and the server time are read when the sample is opened and not
 * on import. With `hers`, the player's own cut is added, which makes the view offer the purchase.
 */
const bargain = (hers: boolean) => () => {
  // The cuts fall from 20 to 13 and add up to 132.
  const others = sampleBots.names
    .slice(0, HELPERS)
    .map((playerName, i) => ({ playerId: i + 1, playerName, count: 20 - i }));
  const { playerId, nickname } = GlobalData.player;
  const info = hers ? [...others, { playerId, playerName: nickname, count: 18 }] : others;
  return [new CmdGuildBargainActivityVO({ startTime: TimerUtils.serverTime - Hour, info })] as const;
};

export const sampleViewArguments = {
  LocalGuildBargainView: bargain(false),
  'LocalGuildBargainView:helped': bargain(true),
  GuildBargainDialog: () => ['掌柜的，都是老街坊，再便宜些嘛～'] as const,
  // Without an activity id, the start time marks this as the guild's regular bargain.
  GuildBargainTipsDialog: () => ['152', undefined, 1] as const,
};
