/** Where a page of the web lies over the game, in the page's own points. */
export interface Place {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/**
 * What a native shell offers the game that runs in it: the shell puts this object on the page, as `nativeRuntime`,
 * before the game's scripts.
 */
export interface NativeRuntime {
  /** "ios"; any other answer counts as Android. */
  getOS(): string;
  /** An object of one of the shell's own classes. */
  createBridge(className: string): NativeBridge;
  readonly configuration?: { maxTextureBytes: number };
  /**
   * Shows a page of the web over the game, the whole of it unless a place is given. With `hasClose` false the shell
   * leaves out its own control that closes the page: the game has one.
   */
  setExternalLink(address: string, place?: Place, hasClose?: boolean): void;
  closeExternalLink(): void;
  /** From now on the scripts' uncaught errors come here. */
  onError(handler: (message?: string, file?: string, line?: number, column?: number, stack?: string) => void): void;
}

/** The shell's side of what the game asks. Arguments are JSON texts, or empty. */
export interface NativeBridge {
  call(method: string, argument: string): void;
  /** The shell answers later, with a record or its JSON text. */
  callWithAnswer(answer: (reply?: unknown) => void, method: string, argument: string): void;
}

declare global {
  var nativeRuntime: NativeRuntime | undefined;
}
