/** The richest neighbour of the server that new players find. */
export const samples = { OtherHomeView: () => ({ playerId: 1_128_000, serverId: 128, makeMoneySpeed: 128_000n }) };
