/** Position and size of a web page that is shown above the game, in CSS pixels. */
export interface PageArea {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** Functions of the native shell, which provides this object as `nativeRuntime` before the game's scripts run. */
export interface NativeRuntime {
  /** Operating system: "ios" in upper or lower case. All other values count as Android. */
  getOS(): string;
  /** Creates an object that calls methods of the shell's class `className`. */
  createBridge(className: string): NativeBridge;
  readonly configuration?: { maxTextureBytes: number };
  /**
   * Shows a web page above the game: in the area `place`, or in full size. If `hasClose` is false, the shell adds no
   * close button.
   */
  setExternalLink(address: string, place?: PageArea, hasClose?: boolean): void;
  closeExternalLink(): void;
  /** Registers a handler for uncaught errors of the scripts. */
  onError(handler: (message?: string, file?: string, line?: number, column?: number, stack?: string) => void): void;
}

/** Calls methods of the native shell. Arguments are JSON text or empty. */
export interface NativeBridge {
  call(method: string, argument: string): void;
  /** Like `call`, but passes the method's reply to `answer` later: an object or JSON text. */
  callWithAnswer(answer: (reply?: unknown) => void, method: string, argument: string): void;
}

declare global {
  var nativeRuntime: NativeRuntime | undefined;
}
