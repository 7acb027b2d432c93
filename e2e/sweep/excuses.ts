/**
 * What a screen may do. `fault` is matched against the whole line: with refused reads that ends in the refused paths,
 * with answered ones it starts with the generation.
 */
const EXCUSES: { at: RegExp; fault: RegExp; because: string }[] = [
  {
    at: /\/device\/[^/]+\/notes$/,
    fault: /^(says nothing|offers "SAVE")/,
    because: "Notes are part of the device's record. What is refused there is read for other tabs.",
  },
  {
    at: /\/remote-hub-1\/details$/,
    fault: /^says nothing, without v1\/fennic\/quenlo$/,
    because: "Without the device's own address the button opens the portal's login page, which leads there too.",
  },
  {
    at: /\/streaming-amplifier-1\/details$/,
    fault: /^says nothing, without v1\/orrin\/[^/]+\/accessories v1\/orrin\/[^/]+\/io$/,
    because: "The overview of inputs and outputs reads although its flag is off, and draws nothing then.",
  },
  {
    at: /\/controller-1\/configure$/,
    fault: /^says nothing, without v1\/locations\/rooms$/,
    because: "The header reads the rooms to decide whether to offer an update. The tab shows none.",
  },
  {
    at: /\/device\/[^/]+\/(configure-)?ip-settings$/,
    fault: /^offers "SAVE", without v1\/oculin\/portconfig$/,
    because: "The service ports are only shown. Save sends the interfaces, which were read.",
  },
  {
    at: /\/(hub|castline)-1\/webconnect$/,
    fault: /^says nothing, without v1\/devices v1\/locations\/prosettings$/,
    because: "The location's agent is needed only for a command line, and these devices offer none.",
  },
  {
    at: /\/router-1\/pro-tools$/,
    fault: /^says nothing, without v1\/router\/wansettings$/,
    because: "The device's frame reads the WAN ports for the details. The tools show none of them.",
  },
  {
    at: /\/managed-access-point-1\/configure$/,
    fault: /^says nothing, without v1\/orb\/waps$/,
    because: "The device's frame asks for the site's controller. The tab shows nothing that comes from it.",
  },
  {
    at: /\/foreign-switch-1\/SNMP$/,
    fault: /^(says nothing|offers "SAVE"), without v1\/switch\/poesettings$/,
    because: "The details ask every switch for PoE, only to add a tile where it has some. Save sends the SNMP settings, which were read.",
  },
  {
    at: /\/access-point-1\/configure-wireless-network$/,
    fault: /^invents \["Open \(No Security\)","securityMode: open"\],/,
    because: "A new network has nothing stored. Without the device's suggestion it starts from the form's own defaults.",
  },
  {
    at: /\/castline-1\/configure$/,
    fault: /^offers "SAVE", without v1\/castline\/system$/,
    because: "The API settings are replaced by their failure and are not sent. Save serves the IP settings and the credentials.",
  },
  {
    at: /\/castline-1\/details$/,
    fault: /^invents \["Make sure the device is connected to Velmora"\]/,
    because: "That is the second line of the lists' failure, which offers Reload.",
  },
  {
    at: /^\/customers\/[^/]+\/location-info$/,
    fault: /^offers "SAVE", without v1\/timezones$/,
    because: "A new location has nothing stored and needs no time zone: its failure stands in the place of that field.",
  },
  {
    at: /\/display-1\//,
    fault: /^invents \["Configure"\], without .*v2\/solvane\/status$/,
    because: "The tab is taken away only from a display that is known to be locked. The failure stands above the tabs.",
  },
  {
    at: /^\/customers$/,
    fault: /^invents \["ALL"\],/,
    because: "That is the older filter's name without its count.",
  },
  {
    at: /^\/inventory\/device\/[^/]+\/transfer$/,
    fault: /^invents \[":"\], without v2\/customers$/,
    because: "No location is chosen while there is no customer. The empty select is required, so it bars the transfer.",
  },
  {
    at: /^\/create-account$/,
    fault: /^says nothing, without v1\/privacypolicy v1\/termsofservice$/,
    because:
      "Only the documents' ids are read ahead. Without them the account is made all the same, and the first sign-in asks for consent.",
  },
  {
    at: /\/automation-project-settings\/[^/]+$/,
    fault: /^invents \["Unknown room"\], without .*v1\/locations\/rooms/,
    because: "Without the rooms, the controller's room is unknown indeed.",
  },
  {
    at: /^\/user-register\//,
    fault: /^invents \["Company Name:","Email:"\],/,
    because: "The two locked fields stay empty behind the dialog which says that the link can't be used.",
  },
  {
    at: /\/pier-7\//,
    fault: /^invents \["Visitor's watch"\],/,
    because: "The client comes and goes every two minutes. The list of clients is asked for by POST, which isn't refused.",
  },
  {
    at: /\/floodlight-camera-1\//,
    fault: /^invents \["CONNECTING"\],/,
    because: "The player says so until its first picture, whatever becomes of the reads.",
  },
  {
    at: /\/camera-bridge-1\/configure$/,
    fault: /^older: \(.*\) an empty tab$/,
    because: "The tab's only widget, the detection switches, is behind a flag.",
  },
];

/**
 * One entry has to match both the address and the line, so an excuse for one screen doesn't cover
 * the same fault elsewhere. "says nothing, without v1/locations/rooms" is excused on an address
 * ending in "/controller-1/configure", but not on one ending in "/controller-1/details". Where a
 * `fault` pattern ends in "$", one more refused path in the line makes it a fault again; a pattern
 * without it accepts whatever follows. The order of the entries has no effect. Keep the "g" flag
 * off these patterns: `test` would then remember its position from one call to the next.
 */
export const isExcused = (address: string, line: string) => EXCUSES.some(({ at, fault }) => at.test(address) && fault.test(line));
