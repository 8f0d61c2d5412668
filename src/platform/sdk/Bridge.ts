import { buildSettings } from '#framework/config/buildSettings';
import type { NativeBridge, NativeRuntime } from './NativeRuntime';
import type { ReplyCallback } from './SdkPlatform';

const CLASS = 'GameJSBridge';
/** Memory limit for textures. It leaves enough memory for the native shell. */
const MAX_TEXTURE_BYTES = 500 * 2 ** 20;

/** Calls methods of the native shell by name. */
export class Bridge {
  private readonly shell: NativeBridge;
  /** Suffix of all method names: ":" on iOS, else empty. */
  private readonly ending: string;

  constructor(runtime: NativeRuntime) {
    const isIOS = runtime.getOS().toLowerCase() === 'ios';
    this.ending = isIOS ? ':' : '';
    this.shell = runtime.createBridge(isIOS ? CLASS : buildSettings.shellPackage + CLASS);
    if (runtime.configuration) runtime.configuration.maxTextureBytes = MAX_TEXTURE_BYTES;
  }

  tell(method: string, params: object): void {
    this.shell.call(method + this.ending, JSON.stringify(params));
  }

  /**
   * Calls a method of the native shell and passes its first reply to `answer`. Sends text parameters unchanged, others
   * as JSON.
   */
  ask(method: string, params: object | string | null, answer: ReplyCallback): void {
    let isOpen = true;
    const once: ReplyCallback = (reply) => {
      if (isOpen) answer(reply);
      isOpen = false;
    };
    const argument = typeof params === 'string' ? params : JSON.stringify(params);
    this.shell.callWithAnswer(once, method + this.ending, argument);
  }
}
