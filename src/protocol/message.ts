import { type Int64, MessageReader, MessageWriter } from './wire';

/** Type of a field value: its wire type and default, and how to write and read it. */
export interface FieldKind<T> {
  readonly wire: 0 | 1 | 2 | 5;
  readonly zero: T;
  write(writer: MessageWriter, value: T): void;
  read(reader: MessageReader): T;
}

export const int32: FieldKind<number> = { wire: 0, zero: 0, write: (w, v) => w.int32(v), read: (r) => r.int32() };
export const int64: FieldKind<Int64> = { wire: 0, zero: 0, write: (w, v) => w.int64(v), read: (r) => r.int64() };
export const bool: FieldKind<boolean> = {
  wire: 0,
  zero: false,
  write: (w, v) => w.uint32(v ? 1 : 0),
  read: (r) => r.bool(),
};
export const double: FieldKind<number> = { wire: 1, zero: 0, write: (w, v) => w.double(v), read: (r) => r.double() };
export const float: FieldKind<number> = { wire: 5, zero: 0, write: (w, v) => w.float(v), read: (r) => r.float() };
export const string: FieldKind<string> = { wire: 2, zero: '', write: (w, v) => w.string(v), read: (r) => r.string() };
/** Type of an enum field, for example `enumOf<typeof TaskState>()`. Encoded like `int32`. */
export const enumOf = <E>(): FieldKind<E[keyof E] & number> => int32 as never;

type AnyMessage = abstract new (...args: never[]) => object;
type Type<T> = FieldKind<T> | (() => abstract new (...args: never[]) => T);

/** Field of a message class. `T` is the type of the property on decoded messages. */
export interface Field<T> {
  readonly no: number;
  readonly type: Type<unknown>;
  readonly label: 'required' | 'optional' | 'repeated';
  readonly initial: T;
}

type Scalar<T> = [T] extends [object] ? T | null : T;
const field = (no: number, type: Type<unknown>, label: Field<unknown>['label'], initial: unknown): Field<never> =>
  ({ no, type, label, initial: initial ?? (typeof type === 'function' ? null : type.zero) }) as never;

export const required = <T>(no: number, type: Type<T>, initial?: T): Field<T> => field(no, type, 'required', initial);
export const optional = <T>(no: number, type: Type<T>, initial?: T): Field<Scalar<T>> =>
  field(no, type, 'optional', initial);
export const repeated = <T>(no: number, type: Type<T>): Field<T[]> => field(no, type, 'repeated', []);

type Fields = Record<string, Field<unknown>>;
type Values<F extends Fields> = { [K in keyof F]: F[K] extends Field<infer T> ? T : never };

/** Data that can be encoded as a message: an instance, or a plain object with some of its fields. */
export type MessageBody<M> = {
  [K in keyof M]?: M[K] extends (infer E)[]
    ? E extends object
      ? MessageBody<E>[]
      : E[]
    : M[K] extends object | null
      ? MessageBody<NonNullable<M[K]>> | null
      : M[K] | null;
};

interface Entry {
  readonly name: string;
  readonly no: number;
  readonly label: Field<unknown>['label'];
  readonly initial: unknown;
  readonly kind: FieldKind<unknown>;
}

/** Fields of a message class, prepared for encoding and decoding when the class is first used. */
interface Plan {
  readonly entries: Entry[];
  readonly byNumber: (Entry | undefined)[];
  readonly lists: string[];
}

export interface MessageClass<M> {
  new (props?: { [K in keyof M]?: M[K] | null } | null): M;
  encode(message?: MessageBody<M> | null, writer?: MessageWriter): MessageWriter;
  decode<C extends new () => object>(this: C, input: Uint8Array | MessageReader, length?: number): InstanceType<C>;
}

const nested = (type: () => AnyMessage): FieldKind<object | null> => {
  const target = type() as unknown as MessageClass<object>;
  return {
    wire: 2,
    zero: null,
    write: (w, v) => w.block(() => target.encode(v, w)),
    read: (r) => target.decode(r, r.uint32()),
  };
};

type Loose = Record<string, unknown>;

class Message {
  static fields: Fields;
  static plan?: Plan;

  constructor(props?: Loose | null) {
    const { lists } = planOf(new.target);
    const self = this as unknown as Loose;
    for (let i = 0; i < lists.length; i++) self[lists[i]!] = [];
    if (props) for (const key of Object.keys(props)) if (props[key] != null) self[key] = props[key];
  }

  static encode(body?: Loose | null, writer = new MessageWriter()): MessageWriter {
    const source = body ?? {};
    for (const { name, no, label, initial, kind } of planOf(this).entries) {
      const value = source[name];
      const key = no * 8 + kind.wire;
      if (label === 'repeated') {
        for (const element of (value as unknown[] | null | undefined) ?? []) {
          writer.uint32(key);
          kind.write(writer, element);
        }
      } else if (label === 'required' || (value != null && Object.hasOwn(source, name))) {
        writer.uint32(key);
        kind.write(writer, value ?? initial);
      }
    }
    return writer;
  }

  static decode(input: Uint8Array | MessageReader, length?: number): Message {
    const reader = input instanceof MessageReader ? input : new MessageReader(input);
    const outer = reader.enter(length ?? reader.end - reader.at);
    const { byNumber } = planOf(this);
    const result = new this() as unknown as Loose;
    while (reader.at < reader.end) {
      const key = reader.uint32();
      const wire = key & 7;
      const entry = byNumber[key >>> 3];
      if (!entry) reader.skip(wire);
      else if (wire === entry.kind.wire) {
        const value = entry.kind.read(reader);
        if (entry.label === 'repeated') (result[entry.name] as unknown[]).push(value);
        else result[entry.name] = value;
      } else if (wire === 2 && entry.label === 'repeated') {
        const end = reader.enter(reader.uint32());
        while (reader.at < reader.end) (result[entry.name] as unknown[]).push(entry.kind.read(reader));
        reader.leave(end);
      } else reader.skip(wire);
    }
    reader.leave(outer);
    return result as unknown as Message;
  }
}

function planOf(type: typeof Message): Plan {
  if (type.plan) return type.plan;
  let owner = type;
  while (!Object.hasOwn(owner, 'fields')) owner = Object.getPrototypeOf(owner) as typeof Message;
  const entries = Object.entries(owner.fields)
    .map(([name, { type: kind, ...rest }]) => ({
      name,
      ...rest,
      kind: typeof kind === 'function' ? (nested(kind as never) as FieldKind<unknown>) : kind,
    }))
    .sort((a, b) => a.no - b.no);
  const byNumber: (Entry | undefined)[] = [];
  for (const entry of entries) {
    byNumber[entry.no] = entry;
    (owner.prototype as unknown as Loose)[entry.name] = entry.initial;
  }
  return (owner.plan = {
    entries,
    byNumber,
    lists: entries.filter((entry) => entry.label === 'repeated').map((entry) => entry.name),
  });
}

/** Creates the base class of a message: `class X extends message({ id: required(1, int32) }) {}`. */
export function message<F extends Fields>(fields: F): MessageClass<Values<F>> {
  const type = class extends Message {};
  type.fields = fields;
  return type as never;
}
