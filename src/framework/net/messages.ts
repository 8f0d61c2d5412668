import type { CmdProto } from '#protocol/pairs';

let pairs: typeof CmdProto | null = null;

/** The thousand message classes come while the login screen stands: nothing is sent before. */
export function provideMessages(all: typeof CmdProto): void {
  pairs = all;
}

export function messages(): typeof CmdProto {
  if (!pairs) throw new Error('The messages are still on their way.');
  return pairs;
}
