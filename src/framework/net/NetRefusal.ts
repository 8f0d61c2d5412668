/**
 * Reason why a request failed. It isn't an `Error`, because the code works as intended: callers may leave it uncaught,
 * and error reporting ignores it.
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
