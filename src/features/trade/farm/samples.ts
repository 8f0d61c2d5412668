/*
 * Supplies a bot's id as the sample argument of `FarmOtherView`.
 */
import { sampleBots } from '#kit/sampleBots';

export const sampleViewArguments = { FarmOtherView: () => sampleBots.firstId };
