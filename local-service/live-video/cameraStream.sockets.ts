/*
 * Plays a camera's side of a live-video socket. A connection is closed at once unless it aims at
 * that camera's own websocket port; after that, each text message is a JSON request, dispatched by
 * its url. A stream start turns the camera's settings into one video and one sound track, and
 * loops both to the peer as media packets until the next start or the close. The login flag and
 * the running loops belong to one connection.
 */
import type { MediaUnit } from "~/live-video/decoder/media";
import { FISHEYE_STREAM } from "~/live-video/eptz/fisheyeStreams";
import { writeMediaPacket } from "~/live-video/player/mediaPacket";
import { RelayUrl } from "~/live-video/player/RelayEnvelope";
import { cameraPortsOf } from "../cameras/cameraPorts.routes";
import { cameraOf } from "../cameras/cameraState";
import { windowPosition } from "../cameras/ptz.routes";
import type { Peer, SocketRoute } from "../relay";
import type { Device, World } from "../world";
import { loopTrack, soundTrack, type Track, videoTrack } from "./clips";
import { sendsH265 } from "./streamCodecs";

const POLICY_VIOLATION = 1008;

/** A stream is H.264 with AAC, unless the video settings make it H.265: then it has A-law. */
function tracksOf(world: World, camera: Device, streamIndex: number): Track[] {
  // Indexes 0 and 1 both read the first stream of channel 1, while 7 reads the first stream of
  // channel 2.
  const isH265 = sendsH265(cameraOf(world, camera.deviceId).channels, streamIndex);
  const isFisheye = camera.kind === "fisheye-camera" && streamIndex === FISHEYE_STREAM;
  const video = videoTrack(isFisheye ? "fisheye" : "bars", isH265 ? "h265" : "h264");
  return [video, soundTrack(isH265 ? "alaw" : "aac")];
}

function openCameraStream(peer: Peer, world: World) {
  const { device: camera } = peer;
  if (peer.target.join() !== `127.0.0.1,${cameraPortsOf(world, camera.deviceId).wsPort},plain`) {
    return peer.close(POLICY_VIOLATION, "Nothing answers there.");
  }

  let isLoggedIn = false;
  let running: (() => void)[] = [];

  function stopStream() {
    for (const stop of running) stop();
  }

  function sendUnit(unit: MediaUnit) {
    // Video units get the world's clock time at the moment of sending, next to the timestamp that
    // the loop gave them; sound units pass unchanged.
    peer.send(writeMediaPacket(unit.kind === "video" ? { ...unit, absoluteTime: world.clock.now() } : unit));
  }

  peer.onClose(stopStream);
  peer.onMessage((message) => {
    if (typeof message !== "string") throw new Error("A camera takes its requests as text.");
    const { url, data } = JSON.parse(message);
    const reply = (result: object) => peer.send(new TextEncoder().encode(JSON.stringify({ url, data: result })));

    // The flag is set before the check, so the login itself passes, and it stays set for the rest
    // of the connection.
    isLoggedIn ||= url === RelayUrl.login;
    if (!isLoggedIn) throw new Error(`${url} came before the login.`);

    if (url === RelayUrl.login || url === RelayUrl.keepAlive) {
      reply({});
    } else if (url === RelayUrl.windowPosition) {
      reply(windowPosition(world, camera.deviceId, data.ptzId));
    } else if (url === RelayUrl.streamStart && Number.isInteger(data.streamIndex)) {
      // The old loops must end first: `running` is replaced next, and without their stop functions
      // two streams would go on at once.
      stopStream();
      running = tracksOf(world, camera, data.streamIndex).map((track) => loopTrack(world.clock, track, sendUnit));
    } else {
      throw new Error(`A camera does not know ${message}`);
    }
  });
}

export default [{ path: "/", open: openCameraStream }] satisfies SocketRoute[];
