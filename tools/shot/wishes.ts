import { HOST_KINDS, type HostKind } from '#tests/driver/hosts/host';
import { UserError } from '../lib/UserError';

export interface ShotRequest {
  /** Complete command-line argument, such as "TempleMain:full>btnAdd". */
  readonly text: string;
  /** Name of the view. A sample state can follow after a colon: "TempleMain:full". */
  readonly view: string;
  readonly taps: readonly string[];
}

export interface ShotOptions {
  readonly wishes: readonly ShotRequest[];
  /** Output file: the screenshot, or a sheet with all screenshots if there are several. */
  readonly file?: string;
  readonly rich: boolean;
  readonly tall: boolean;
  readonly day?: number;
  readonly host?: HostKind;
}

/** Options of `npm run shot`, as the player typed them. */
export interface ShotArguments {
  readonly rich?: boolean;
  readonly tall?: boolean;
  readonly day?: string;
  readonly host?: string;
}

/** Parses the arguments of `npm run shot`: views, and at most one output file. */
export function parseShotOptions(
  operands: readonly string[],
  { rich = false, tall = false, day, host }: ShotArguments,
): ShotOptions {
  const files = operands.filter((arg) => /\.(?:png|webp)$/.test(arg));
  const views = operands.filter((arg) => !files.includes(arg));
  if (views.length === 0) throw new UserError('The name of a view is missing. Example: npm run shot -- BagView');
  if (files.length > 1) throw new UserError(`Only one output file is possible, not ${files.join(' and ')}.`);
  if (day !== undefined && !(Number(day) > 0)) throw new UserError(`"${day}" is no day. Example: --day 5`);
  const kind = HOST_KINDS.find((name) => name === host);
  if (host !== undefined && !kind)
    throw new UserError(`Unknown host "${host}". The hosts are: ${HOST_KINDS.join(', ')}`);
  const wishes = views.map((text) => {
    const [view = '', ...taps] = text.split('>');
    return { text, view, taps };
  });
  return { wishes, file: files[0], rich, tall, ...(day && { day: Number(day) }), ...(kind && { host: kind }) };
}
