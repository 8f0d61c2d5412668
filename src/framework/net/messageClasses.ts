import type { CmdProto } from '#protocol/pairs';

let pairs: typeof CmdProto | null = null;

/** Sets the classes that encode and decode server messages. Must run before the first request to the server. */
export function provideMessages(all: typeof CmdProto): void {
  pairs = all;
}

export function messageClasses(): typeof CmdProto {
  if (!pairs) throw new Error('The message classes are not loaded yet.');
  return pairs;
}
