import { hooks } from '#engine/hooks';
import { loader } from '#engine/load/Loader';
import { load } from '#framework/util/load';
import { readReply } from './readReply';
import { SdkPlatform } from './SdkPlatform';

/**
 * Loads a font. Some mini-game hosts have no browser functions for fonts: they load the file themselves and return
 * another font name.
 */
export async function loadFont(path: string, family: string): Promise<void> {
  if (!globalThis.WxSDK || typeof FontFace !== 'undefined') {
    await load(path, { family });
    return;
  }
  const reply = await new Promise((answer) => SdkPlatform.instance.loadFont(family, loader.url(path), answer));
  const { code, family: own } = readReply(reply);
  if (!(code > 0)) return;
  const { fontFamily } = hooks;
  hooks.fontFamily = (name) => (name === family ? own : fontFamily(name));
}
