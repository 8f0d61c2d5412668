/**
 * Why a request has no answer. It is no `Error`: nothing is wrong with the code, so a caller who has nothing to add may
 * leave it uncaught, and the catcher of script errors lets it pass.
 */
export class NetRefusal {
  readonly name = 'NetRefusal';

  /** The server's result code and text; 0 when the connection ended before the server could answer. */
  constructor(
    readonly result = 0,
    readonly text = '',
  ) {}
}
