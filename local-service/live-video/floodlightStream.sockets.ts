import { kindOf } from "../cameras/cameraModels";
import type { Peer, SocketRoute } from "../relay";
import type { World } from "../world";
import { serveRtsp } from "./rtspServer";

const POLICY_VIOLATION = 1008;

function openFloodlightStream(peer: Peer, world: World) {
  if (kindOf(peer.device).isFloodlight && peer.target.join() === "127.0.0.1,80,plain") serveRtsp(peer, world);
  else peer.close(POLICY_VIOLATION, "Nothing answers there.");
}

export default [{ path: "/ws_server", protocol: "data", open: openFloodlightStream }] satisfies SocketRoute[];
