/** Sample arguments, with which tests and tools open the view: home of the richest bot on server 128. */
export const sampleViewArguments = {
  OtherHomeView: () => ({ playerId: 1_128_000, serverId: 128, makeMoneySpeed: 128_000n }),
};
