/** Home of the richest bot on the server that new players join. */
export const sampleArguments = {
  OtherHomeView: () => ({ playerId: 1_128_000, serverId: 128, makeMoneySpeed: 128_000n }),
};
