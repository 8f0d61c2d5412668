/** Area of a web page that lies above the game, in CSS pixels. */
export interface PageArea {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/**
 * Functions of the native shell that the game runs in. The shell provides this object as `nativeRuntime` before the
 * game's scripts run.
 */
export interface NativeRuntime {
  /** "ios" in any case. All other values count as Android. */
  getOS(): string;
  /** Creates an object of one of the shell's own classes. */
  createBridge(className: string): NativeBridge;
  readonly configuration?: { maxTextureBytes: number };
  /**
   * Shows a web page above the game, in full size unless `place` is given. With `hasClose` false, the shell shows no
   * close button of its own.
   */
  setExternalLink(address: string, place?: PageArea, hasClose?: boolean): void;
  closeExternalLink(): void;
  /** Registers a handler for uncaught errors of the scripts. */
  onError(handler: (message?: string, file?: string, line?: number, column?: number, stack?: string) => void): void;
}

/** Calls methods of the native shell. Arguments are JSON text or empty. */
export interface NativeBridge {
  call(method: string, argument: string): void;
  /** `answer` is called later, with an object or JSON text. */
  callWithAnswer(answer: (reply?: unknown) => void, method: string, argument: string): void;
}

declare global {
  var nativeRuntime: NativeRuntime | undefined;
}
