/*
 * Links cameras to the channels of a recorder, and lists, edits, removes and reboots them. The
 * recorder state holds the cameras that were found and a fixed row of channels; a camera is
 * available as long as no channel holds it. Each write finds its channel there and changes it in
 * place, and connect is called whenever the connection is new, edited or restarted.
 */
import type { NewLinkedCamera } from "~/cameras/recorders/linkedCameras.slice";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isText, oneOf } from "./fieldRules";
import { connect, emptyChannel, type FoundCamera, linkedChannel, recorderOf, statusOf } from "./recorderState";

const PATH = "/v1/oculin/linkedcameras";
const REBOOT_MS = 20_000;
const NOTICE_MS = 2000;

type Recorder = ReturnType<typeof recorderOf>;

/**
 * Compares the objects themselves, so a channel must hold the very camera from the list. A copy
 * would still count as available.
 */
const availableOf = ({ cameras, channels }: Recorder) => cameras.filter((camera) => !channels.some((channel) => channel.camera === camera));

export default function linkedCameraRoutes(routes: Routes, world: World) {
  // Takes the password out of what is sent to the caller. A found camera without a device record
  // gets hasActivationUsers as undefined.
  function describe({ password: _, ...camera }: FoundCamera) {
    return { ...camera, hasActivationUsers: world.devices.get(camera.deviceId ?? "")?.hasActivationUsers };
  }

  function link(recorder: Recorder, entry: NewLinkedCamera) {
    const { name, ipAddress, port, protocol, username, password, channelId } = entry;
    // Only these three are passed on, because checkSome would refuse the rest of the entry for
    // lack of a rule.
    checkSome({ protocol, username, password }, { protocol: isText, username: isText, password: isText });
    if (channelId !== undefined) checkSome({ channelId }, { channelId: between(1, recorder.channels.length) });

    // Address and name must both match a camera that is still free.
    const camera = availableOf(recorder).find((found) => found.ipAddress === ipAddress && found.name === name);
    if (!camera) throw new Refusal(404, "The camera is not available.");
    // Without a channelId the number is compared with itself, so the first free channel wins. With
    // a channelId of 3 only channel 3 can match, and only while it is free.
    const channel = recorder.channels.find((free) => !free.camera && (channelId ?? free.number) === free.number);
    if (!channel) throw new Refusal(409, channelId ? "The channel is in use." : "The recorder has no free channel.");

    // The password arrives in base64 and is stored decoded; the port may arrive as text.
    const connection = { ipAddress, port: Number(port), username, password: Buffer.from(password, "base64").toString() };
    connect(world, Object.assign(channel, { name: camera.name, camera, connection }));
  }

  routes.get(PATH, (call) => {
    const recorder = recorderOf(world, askedCamera(call, world).device.deviceId);
    // Notices of claimed cameras are emptied two seconds after a read, so this answer and any read
    // within that time still carry them.
    if (recorder.autoclaimed.length) world.clock.after(NOTICE_MS, () => recorder.autoclaimed.splice(0));
    const linkedCameras = recorder.channels.flatMap((channel) => {
      const { camera, connection, name, number } = channel;
      if (!camera) return [];
      // Name, address and port come after the spread, so the values of the channel win over those
      // the camera was found with.
      return {
        ...describe(camera),
        name,
        ipAddress: connection?.ipAddress,
        port: connection?.port,
        channelNumber: number,
        number,
        status: statusOf(channel),
      };
    });
    return ok(call, {
      numberOfChannels: recorder.channels.length,
      linkedCameras,
      availableCameras: availableOf(recorder).map(describe),
      autoclaimedDevices: recorder.autoclaimed,
      isPackageDetectionEnabled: false,
    });
  });

  routes.post(PATH, async (call) => {
    const { device, body } = await toldCamera(call, world);
    checkAll(body, { linkedCameras: (list) => Array.isArray(list) && list.length > 0 });
    // One after the other, so that each entry sees the channels taken before it: two entries
    // without a channelId get two different channels.
    for (const entry of body.linkedCameras) link(recorderOf(world, device.deviceId), entry);
    return ok(call);
  });

  routes.put(PATH, async (call) => {
    const { device, body } = await toldCamera(call, world);
    // The name is set apart because it needs no rule: an empty one keeps the old name.
    const { name, channelId, status, ...changes } = body;
    checkSome(
      { channelId, status, ...changes },
      {
        channelId: isText,
        status: oneOf(["online", "offline", ""]),
        ipAddress: isText,
        ipPort: between(1, 65_535),
        username: isText,
        password: isText,
      },
    );
    const channel = linkedChannel(recorderOf(world, device.deviceId).channels, channelId);
    channel.name = name || channel.name;
    // A camera that the user saw online is only renamed.
    if (status !== "online") {
      // The body says ipPort where the connection says port. A port or other field that is not
      // sent keeps its stored value.
      const { ipPort: port = channel.connection?.port, ...others } = changes;
      connect(world, Object.assign(channel, { connection: { ...channel.connection, ...others, port } }));
    }
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const { device, body } = await toldCamera(call, world);
    const channel = linkedChannel(recorderOf(world, device.deviceId).channels, body.channelNumber);
    // A camera that the recorder powers stays linked to its channel.
    if (channel.camera?.power) throw new Refusal(409, "A camera on a PoE port cannot be removed.");
    // Overwrites the channel in place, so it keeps its number and its position in the row.
    Object.assign(channel, emptyChannel(channel.number));
    return ok(call);
  });

  routes.post(`${PATH}/reboot`, async (call) => {
    const { device, body } = await toldCamera(call, world);
    const channel = linkedChannel(recorderOf(world, device.deviceId).channels, checkAll(body, { channel: Number.isInteger }).channel);
    if (!channel.camera?.power) throw new Refusal(409, "The recorder does not power this camera.");
    // A reboot is played as a new connect, given 20 seconds.
    connect(world, channel, REBOOT_MS);
    return ok(call);
  });
}
