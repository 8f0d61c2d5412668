import { sampleBots } from '#kit/sampleBots';

export const sampleArguments = { FarmOtherView: () => sampleBots.firstId };
