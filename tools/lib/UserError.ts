/** Error that the user of a command can fix. Shown without a stack trace. */
export class UserError extends Error {
  override readonly name = 'UserError';
}
