import { pickRandom } from '#framework/util/pickRandom';
import type { Field } from '#protocol/message';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import type { RoundIds } from './roundRequests';

const REMEMBERED = 30;

/** Creates random requests from values that the server has sent, so that it accepts many of them. */
export class RandomRequests {
  /** Latest values from responses, by field name. */
  private readonly known = new Map<string, unknown[]>();

  /** Rounds of activities to which requests refer, by command code. See `findRounds`. */
  rounds: ReadonlyMap<ReqCode, readonly RoundIds[]> = new Map();

  /** `preferred` returns a value for a field by its name, or undefined for a random value. */
  constructor(
    private readonly random: () => number,
    private readonly preferred: (field: string) => unknown = () => undefined,
  ) {}

  create(code: ReqCode): Record<string, unknown> {
    const body = this.createMessage(CmdProto.requests[code][0]);
    const round = pickRandom(this.rounds.get(code) ?? [], this.random);
    if (!round) return body;
    for (const [name, value] of Object.entries(body)) {
      if (/id$/i.test(name) && typeof value === 'number' && this.random() < 0.8)
        body[name] = pickRandom(round.ids, this.random);
    }
    return { ...body, activityId: round.activityId };
  }

  private createMessage(type: object): Record<string, unknown> {
    const { fields } = type as { readonly fields: Record<string, Field<unknown>> };
    const entries = Object.entries(fields).map(([name, { label, type }]) => {
      const value = typeof type === 'function' ? this.createMessage(type()) : this.guess(name, type.zero);
      return [name, label === 'repeated' ? [value] : value];
    });
    return Object.fromEntries(entries);
  }

  /** Remembers all values of a response for later requests. */
  learn(response: object): void {
    for (const [name, value] of Object.entries(response)) {
      if (typeof value === 'object') this.learn(value ?? {});
      else this.known.set(name, [value, ...(this.known.get(name) ?? [])].slice(0, REMEMBERED));
    }
  }

  private guess(name: string, zero: unknown): unknown {
    const { random } = this;
    if (typeof zero === 'boolean') return random() < 0.5;
    const values = (this.known.get(name) ?? []).filter(
      (value) => (typeof value === 'string') === (typeof zero === 'string'),
    );
    const known = this.preferred(name) ?? (random() < 0.8 && pickRandom(values, random));
    return known || (typeof zero === 'string' ? '花' : 1 + Math.floor(random() * 5));
  }
}
