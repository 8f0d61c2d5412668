import { HOST_KINDS, type HostKind } from '#tests/driver/hosts/host';
import { UserError } from '../lib/UserError';

export const SHOT_USAGE = `npm run shot -- ShopView                      a view, as a new player sees it
npm run shot -- ShopView shop.png             into a file of your choice, also .webp
npm run shot -- TempleMain:full EmailView      several views, also on one sheet; "full" is a state of samples.ts
npm run shot -- 'BagView>listItem/0>btnUse'   after taps on its controls
npm run shot -- BagView --rich                with a player who has plenty of everything
npm run shot -- BagView --tall                on a long phone
npm run shot -- DressSale --day 5             on the fifth day of all activities, not the first
npm run shot -- WxSubView --host mini         in a mini-game host, or in a shell: android, ios
npm run shot -- frames                        the frames, with the names of what they offer
npm run shot -- wardrobe                      the icons of all clothes, and which two look most alike`;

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

export function parseShotOptions(args: readonly string[]): ShotOptions {
  const at = args.indexOf('--host');
  const host = at < 0 ? undefined : HOST_KINDS.find((name) => name === args[at + 1]);
  if (host) return { ...parseShotOptions(args.toSpliced(at, 2)), host };
  const dayAt = args.indexOf('--day');
  const day = dayAt < 0 ? 0 : Number(args[dayAt + 1]);
  if (day > 0) return { ...parseShotOptions(args.toSpliced(dayAt, 2)), day };
  const options = args.filter((arg) => arg.startsWith('--'));
  const files = args.filter((arg) => /\.(?:png|webp)$/.test(arg));
  const views = args.filter((arg) => !options.includes(arg) && !files.includes(arg));
  if (views.length === 0 || files.length > 1 || options.some((option) => option !== '--rich' && option !== '--tall'))
    throw new UserError(SHOT_USAGE);
  const wishes = views.map((text) => {
    const [view = '', ...taps] = text.split('>');
    return { text, view, taps };
  });
  return { wishes, file: files[0], rich: options.includes('--rich'), tall: options.includes('--tall') };
}
