import type { StartSteps } from './view/GmMemoryView';

const step = async (): Promise<void> => {};

export const sampleViewArguments = {
  GmMemoryView: (): StartSteps => ({ versions: step, index: step, open: step, scenes: step, tables: step }),
};
