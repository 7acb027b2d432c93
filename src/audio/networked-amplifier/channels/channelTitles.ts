function channelTitles(channels: number, bridged: boolean, passiveSub: boolean) {
  /** Whether there are that many main speakers: alone, with a passive subwoofer, or with a bridged one. */
  const hasMains = (count: number) => (passiveSub ? channels === count + (bridged ? 2 : 1) : channels === count && !bridged);

  if (channels === 1 || (channels === 2 && bridged)) return ["Mono", "Mono"];
  if (hasMains(2)) return ["Left", "Right", "Sub", "Sub"];
  if (hasMains(3)) return ["Left", "Right", "Center", "Sub", "Sub"];
  if (hasMains(4)) return ["Left", "Right", "RLeft", "RRight", "Sub", "Sub"];
  if (hasMains(5) || channels === 7) return ["Left", "Right", "Center", "RLeft", "RRight", "Sub", "Sub"];
  if (channels === 4 && bridged && !passiveSub) return ["Left", "Left", "Right", "Right", "Sub"];
}

export function getChannelTitle(channels: number, bridged: boolean, passiveSub: boolean, index: number) {
  return channelTitles(channels, bridged, passiveSub)?.[index] ?? channels;
}

/** Whether the channel is joined to the next one. */
export const isBridgedChannel = (passiveSub: boolean, bridged: boolean, index: number) =>
  bridged && (index === 0 || (index === 2 && !passiveSub));
