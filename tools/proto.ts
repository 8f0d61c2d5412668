import { writeFileSync } from 'node:fs';
import { CmdCode } from '#protocol/codes';
import { bool, double, type Field, float, int32, int64, string } from '#protocol/message';
import * as net from '#protocol/net';
import { CmdProto } from '#protocol/pairs';

type Fields = Readonly<Record<string, Field<unknown>>>;

const scalars = new Map(
  Object.entries({ bool, double, float, int32, int64, string }).map(([name, kind]) => [kind, name]),
);
const names = new Map<unknown, string>(Object.entries(net).map(([name, type]) => [type, name]));

/** Writes the definitions of all network messages into a Protocol Buffers file, for game servers in other languages. */
export function run([file]: readonly [file: string]): void {
  writeFileSync(file, protoSchema());
}

export function protoSchema(): string {
  const types = Object.entries({ CmdCode, ...net }).map(([name, type]) =>
    block(`message ${name}`, 'fields' in type ? fieldsOf(type.fields as Fields) : valuesOf(type)),
  );
  const requests = Object.entries(CmdProto.requests).map(([code, [asked, answer]]) => rpc(code, asked, answer));
  const broadcasts = Object.entries(CmdProto.broadcasts).map(([code, told]) => rpc(code, told));
  return [
    'syntax = "proto2";',
    ...types,
    'message Nothing {}',
    block('service Requests', requests),
    block('service Broadcasts', broadcasts),
  ].join('\n');
}

const block = (head: string, lines: readonly string[]): string => `${head} {\n${lines.join('\n')}\n}`;

const rpc = (code: string, told: unknown, answer?: unknown): string =>
  `  rpc ${CmdCode[Number(code)]}(${names.get(told)}) returns (${names.get(answer) ?? 'Nothing'});`;

const fieldsOf = (fields: Fields): string[] =>
  Object.entries(fields).map(([name, { no, type, label, initial }]) => {
    const kind = typeof type === 'function' ? names.get(type()) : scalars.get(type as never);
    return `  ${label} ${kind} ${name} = ${no}${typeof initial === 'number' && initial !== 0 ? ` [default = ${initial}]` : ''};`;
  });

/** Lines of a Protocol Buffers enum. `protoSchema` wraps each in a message, so that value names can't collide. */
const valuesOf = (type: object): string[] => [
  '  enum Value {',
  ...Object.entries(type).flatMap(([name, value]) => (typeof value === 'number' ? `    ${name} = ${value};` : [])),
  '  }',
];
