import { samplePeople } from '#kit/samplePeople';

export const samples = { FarmOtherView: () => samplePeople.firstId };
