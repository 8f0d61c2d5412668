import { settings } from '#framework/config/settings';
import type { NativeBridge, NativeRuntime } from './NativeRuntime';
import type { Reply } from './SdkPlatform';

const CLASS = 'GameJSBridge';
/** Phones could hold more, but the shell needs room of its own. */
const MAX_TEXTURE_BYTES = 500 * 2 ** 20;

/** Calls the shell by the names of its methods. */
export class Bridge {
  private readonly shell: NativeBridge;
  /** On iOS it belongs to a method's name. */
  private readonly ending: string;

  constructor(runtime: NativeRuntime) {
    const isIOS = runtime.getOS().toLowerCase() === 'ios';
    this.ending = isIOS ? ':' : '';
    this.shell = runtime.createBridge(isIOS ? CLASS : settings.shellPackage + CLASS);
    if (runtime.configuration) runtime.configuration.maxTextureBytes = MAX_TEXTURE_BYTES;
  }

  tell(method: string, params: object): void {
    this.shell.call(method + this.ending, JSON.stringify(params));
  }

  /** A text goes as it is. The answer comes once, however often the shell gives it. */
  ask(method: string, params: object | string | null, answer: Reply): void {
    let isOpen = true;
    const once: Reply = (reply) => {
      if (isOpen) answer(reply);
      isOpen = false;
    };
    const argument = typeof params === 'string' ? params : JSON.stringify(params);
    this.shell.callWithAnswer(once, method + this.ending, argument);
  }
}
