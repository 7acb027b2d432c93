import { kindOf } from "../cameras/cameraModels";
import type { Peer, SocketRoute } from "../relay";
import type { World } from "../world";
import { serveRtsp } from "./rtspServer";
import { playRecording } from "./streamRecordings";

const POLICY_VIOLATION = 1008;

/** A sample camera's `recordedStream` names the recording that it plays in place of its own stream. */
function openFloodlightStream(peer: Peer, world: World) {
  const { device, target } = peer;
  if (!kindOf(device).isFloodlight || target.join() !== "127.0.0.1,80,plain") peer.close(POLICY_VIOLATION, "Nothing answers there.");
  else if (device.recordedStream) playRecording(peer, world, String(device.recordedStream));
  else serveRtsp(peer, world);
}

export default [{ path: "/ws_server", protocol: "data", open: openFloodlightStream }] satisfies SocketRoute[];
