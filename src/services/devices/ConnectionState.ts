export const ConnectionState = {
  Connected: "STATE1",
  CloudConnectedHubInvisible: "STATE2",
  CloudDisconnectedHubVisible: "STATE3",
  Disconnected: "STATE4",
} as const;
export type ConnectionState = (typeof ConnectionState)[keyof typeof ConnectionState];

/** Online means that the cloud reaches the device, whether or not the site's hub sees it. */
export function isOnline(state: string | undefined): boolean {
  return state === ConnectionState.Connected || state === ConnectionState.CloudConnectedHubInvisible;
}

/** Unlike `!isOnline`, this is false while the state is unknown. */
export function isUnreachable(state: string | undefined): boolean {
  return state === ConnectionState.CloudDisconnectedHubVisible || state === ConnectionState.Disconnected;
}
