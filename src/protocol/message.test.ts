import protobuf from 'protobufjs';
import { describe, expect, it } from 'vitest';
import { protoSchema } from '#tools/proto';
import { bool, double, type Field, float, int32, int64, type MessageClass, message, repeated, string } from './message';
import * as net from './net';
import { DecodeError, MessageWriter } from './wire';

type Type = MessageClass<object> & { fields: Record<string, Field<unknown>> };
type Values = Record<string, unknown>;

const classes = (Object.entries(net) as unknown as [string, Type][]).filter(([, type]) => typeof type === 'function');
const hex = (writer: MessageWriter) => Buffer.from(writer.finish()).toString('hex');

/** Creates a random number generator that returns the same integers in every run, from 0 to `sides` - 1. */
function seededRandomInt(seed: number) {
  return (sides: number) => {
    seed = (Math.imul(seed, 1103515245) + 12345) >>> 0;
    return Math.floor((seed / 2 ** 32) * sides);
  };
}

describe('encoding', () => {
  const filled = Object.assign(new net.CmdRankInfoReqMsg(), { type: 1, index: 2, pageSize: 20 });
  it.each([
    ['an instance without assigned fields', net.CmdRankInfoReqMsg, new net.CmdRankInfoReqMsg(), '0801'],
    ['an undefined message', net.CmdRankInfoReqMsg, undefined, '0801'],
    ['an instance with assigned fields', net.CmdRankInfoReqMsg, filled, '080110021814'],
    ['a plain object', net.CmdRankInfoReqMsg, { pageSize: 20, type: 1, index: 2 }, '080110021814'],
    ['an optional field with its default value', net.CmdRankInfoReqMsg, { index: 1 }, '08011001'],
    ['an optional field set to null', net.CmdRankInfoReqMsg, { index: null }, '0801'],
    ['a negative number', net.CmdRankInfoReqMsg, { pageSize: -1 }, '080118ffffffffffffffffff01'],
    ['an object with an unknown key', net.CmdRankInfoReqMsg, { operationId: 7 }, '0801'],
    ['a boolean', net.CmdDynamicRankActivityRewardReqMsg, { activityId: 'abc', guildReward: true }, '0a036162631001'],
    ['missing required fields', net.CmdDynamicRankActivityRewardReqMsg, {}, '0a001000'],
    ['a list', net.CmdRankDailyRewardInfoReqMsg, { type: [1, 2] }, '08010802'],
    ['an empty list', net.CmdRankDailyRewardInfoReqMsg, { type: [] }, ''],
    ['a 64-bit integer', net.CmdBattleReportReqMsg, { battleId: 300 }, '08ac02'],
    ['a double', net.CmdBuildingStarNewMatchPlayerInfoReqMsg, { winRate: 0.5 }, '0800100019000000000000e03f2000'],
    ['a message without fields', net.CmdArenaInfoReqMsg, {}, ''],
  ] as [string, Type, object | undefined, string][])('encodes %s to the expected bytes', (_, type, body, bytes) => {
    expect(hex(type.encode(body))).toBe(bytes);
  });
});

describe('decoding', () => {
  it('uses default values for missing fields', () => {
    const empty = net.CmdRankInfoRspMsg.decode(new Uint8Array());
    expect([empty.type, empty.myRank, empty.rankInfos]).toEqual([0, null, []]);
    expect(empty.rankInfos).not.toBe(net.CmdRankInfoRspMsg.decode(new Uint8Array()).rankInfos);
  });

  it('skips unknown fields of every wire type', () => {
    const bytes = Buffer.from(
      `${'c03e05'}${'c13e0000000000000000'}${'c23e0161'}${'c33e08010a0161c43e'}${'c53e00000000'}0a020102`,
      'hex',
    );
    expect({ ...net.CmdRankDailyRewardInfoRspMsg.decode(bytes) }).toEqual({ type: [1, 2] });
    expect({ ...net.CmdReadPrivateChatRspMsg.decode(bytes) }).toEqual({});
  });

  it('returns subclass instances when `decode` is called on a subclass', () => {
    class Partner extends net.BattleTalentInfo {
      get isMine() {
        return true;
      }
    }
    expect(Partner.decode(new Uint8Array()).isMine).toBe(true);
  });

  it('rejects messages that are nested too deeply', () => {
    class Doll extends message({ inner: repeated(1, (): any => Doll) }) {}
    let body = new Uint8Array();
    for (let i = 0; i < 1000; i++) {
      const writer = new MessageWriter();
      writer.uint32(10);
      writer.uint32(body.length);
      body = new Uint8Array([...writer.finish(), ...body]);
    }
    expect(() => Doll.decode(body)).toThrow(DecodeError);
    expect(() => Doll.decode(new Uint8Array(100_000).fill(0x13))).toThrow(DecodeError);
  });
});

describe('every message', () => {
  const scalars = new Map<unknown, unknown[]>([
    [int32, [0, 1, -1, 127, 128, 2147483647, -2147483648]],
    [int64, [0, -1, 300, 2 ** 32, -(2 ** 40), Number.MAX_SAFE_INTEGER, 2n ** 63n - 1n, -(2n ** 63n)]],
    [bool, [true, false]],
    [double, [0, 0.1, -1e300]],
    [float, [0, 0.5, -3]],
    [string, ['', 'a', '梅街', '👗 é', 'x'.repeat(130)]],
  ]);
  const roll = seededRandomInt(7);

  /** Random values for the fields of a message class. From depth 3 on, only required fields get values. */
  function fill({ fields }: Type, depth = 0): Values {
    const values: Values = {};
    for (const [name, { type, label }] of Object.entries(fields)) {
      const one = () => {
        if (typeof type === 'function') return fill(type() as unknown as Type, depth + 1);
        const choices = scalars.get(type)!;
        return choices[roll(choices.length)];
      };
      if (label === 'repeated') values[name] = depth < 3 ? Array.from({ length: roll(3) }, one) : [];
      else if (label === 'required' || (depth < 3 && roll(4) > 0)) values[name] = one();
    }
    return values;
  }

  /** Exported schema of all messages, for game servers in other languages. */
  const { root } = protobuf.parse(protoSchema(), { keepCase: true });

  /** Converts each bigint to two 32-bit halves, as `protobuf` expects. */
  const halves = (value: any): any => {
    if (typeof value === 'bigint')
      return { low: Number(BigInt.asIntN(32, value)), high: Number(value >> 32n), unsigned: false };
    if (Array.isArray(value)) return value.map(halves);
    if (typeof value !== 'object') return value;
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, halves(inner)]));
  };
  const plain = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(plain);
    if (typeof value !== 'object' || !value) return value;
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, plain(inner)]));
  };

  it('produces the same bytes as an independent library', () => {
    for (const [name, type] of classes) {
      const values = fill(type);
      const bytes = type.encode(values).finish();
      expect(Buffer.from(bytes).equals(root.lookupType(name).encode(halves(values)).finish()), name).toBe(true);
      expect(plain(type.decode(bytes)), name).toEqual(values);
    }
  });

  it('throws only DecodeError for damaged messages', () => {
    let refused = 0;
    for (let i = 0; i < 20_000; i++) {
      const [, type] = classes[roll(classes.length)]!;
      const bytes = type.encode(fill(type, 1)).finish();
      const broken = roll(2) ? bytes.subarray(0, roll(bytes.length)) : bytes;
      for (let flips = roll(4); flips > 0 && broken.length > 0; flips--) broken[roll(broken.length)] = roll(256);
      try {
        type.decode(broken);
      } catch (error) {
        refused++;
        if (!(error instanceof DecodeError)) throw error;
      }
    }
    expect(refused).toBeGreaterThan(1000);
  });
});
