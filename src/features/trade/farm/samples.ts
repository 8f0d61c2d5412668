import { sampleBots } from '#kit/sampleBots';

export const samples = { FarmOtherView: () => sampleBots.firstId };
