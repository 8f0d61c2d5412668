/**
 * Failure of a request: the server refused it, or there was no response. Not an `Error`, because such failures are
 * expected: callers needn't catch them, and error reporting ignores them.
 */
export class NetRefusal {
  readonly name = 'NetRefusal';

  /**
   * Result code and text from the server. The code is 0 if there was no response, for example after a lost connection.
   */
  constructor(
    readonly result = 0,
    readonly text = '',
  ) {}
}
