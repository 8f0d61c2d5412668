/** Failure of a request that the server refused or didn't answer. Not reported as an error, so needn't be caught. */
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
