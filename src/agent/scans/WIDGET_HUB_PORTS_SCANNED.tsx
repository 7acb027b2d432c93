/** The service still sends this node; the ports are shown on their own page. */
export default function HubPortsScannedWidget() {
  return null;
}
