import { expect, it } from 'vitest';
import { type Frame, FrameKind } from '#protocol/FrameCodec';
import type { Connection } from './Connection';
import { Session } from './Session';

const line = () => {
  const heard: string[] = [];
  const send = ({ kind, code, sequence }: Frame): void => void heard.push(`${FrameKind[kind]} ${code} ${sequence}`);
  return { heard, connection: { send } as Connection };
};
const answer = (sequence: number, length = 0): Frame => ({
  kind: FrameKind.Response,
  code: 7,
  sequence,
  body: new Uint8Array(length),
});

it('resends recent messages in order after a reconnect', () => {
  const first = line();
  const second = line();
  const visit = new Session(first.connection);
  expect(visit.wasAsked(4)).toBe(false);
  visit.tell(1, new Uint8Array());
  visit.say(answer(4));
  visit.connection = undefined;
  visit.tell(2, new Uint8Array());
  visit.resume(second.connection);
  expect(first.heard).toEqual(['Broadcast 1 1', 'Response 7 4']);
  expect(second.heard).toEqual([...first.heard, 'Broadcast 2 2']);
  expect([visit.wasAsked(4), visit.wasAsked(5)]).toEqual([true, false]);
});

it('limits the total size of the messages that are kept for a reconnect', () => {
  const { heard, connection } = line();
  const visit = new Session(undefined);
  for (let i = 1; i <= 5; i++) visit.say(answer(i, 900_000));
  visit.resume(connection);
  expect(heard).toEqual(['Response 7 4', 'Response 7 5']);
});
