import type { Node } from '#engine/Node';
import { Label } from '#engine/ui/Label';
import { visibleNodes } from './shownAmounts';
import { parseNumbers } from './shownNumbers';

/** Texts with which a view shows a value that the next upgrade raises. */
interface GrowingValue {
  readonly now: string;
  readonly next: string;
}

/** Values by their names. */
type Growth = ReadonlyMap<string, GrowingValue>;

/** Names of the two labels in each kind of row. */
const LABELS = [
  ['lbNow', 'lbNext'],
  ['lbCur', 'lbNext'],
  ['lbValue', 'lbGain'],
  ['lblValue', 'lblGain'],
  ['lblNow', 'lblNext'],
] as const;

/** Reads all values that the next upgrade changes, by their names. */
export function readGrowth(view: Node): Growth {
  const found = new Map<string, GrowingValue>();
  for (const node of visibleNodes(view)) {
    const row = node as unknown as Readonly<Record<string, unknown>>;
    for (const [nowName, nextName] of LABELS) {
      const [now, next] = [row[nowName], row[nextName]];
      if (!(now instanceof Label && next instanceof Label)) continue;
      const name = row.lbName ?? row.lblName;
      const label = name instanceof Label ? name.text : nowName;
      // Values with equal names can't be told apart.
      found.set(
        label,
        found.has(label) ? { now: '', next: '' } : { now: now.text, next: next.isSeen ? next.text : '' },
      );
    }
  }
  return found;
}

/** Lists the values that an upgrade has changed in another way than the view announced. */
export const compareGrowth = (before: Growth, after: Growth): string[] =>
  [...before].flatMap(([name, value]) => {
    const reached = after.get(name)?.now ?? '';
    if (reached === value.now || isAsAnnounced(value, reached)) return [];
    return `announced ${value.next} for ${name} ${value.now}, which became ${reached}`;
  });

/** Whether `after` is the value that was announced. Allows for rounding. */
function isAsAnnounced({ now, next }: GrowingValue, after: string): boolean {
  const [before, announced, reached] = [now, next, after].map(parseNumbers);
  return reached!.every(({ value, precision }, i) => {
    const [old, change] = [before!.at(i - reached!.length), announced!.at(i - reached!.length)];
    if (!old || !change) return true;
    const expected = next.startsWith('+') ? old.value + change.value : change.value;
    return Math.abs(value - expected) <= Math.max(1, precision, old.precision, change.precision);
  });
}
