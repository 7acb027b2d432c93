/*
 * Serves the channels of a recorder in several views: the full list, the camera names with their
 * status, and the push notifications, besides the recorder's own settings. All of them read and
 * change the one record from `recorderOf`, so a name set through one route shows in the others.
 * Reads go through `asked` and changes through `told`.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { checkAll, checkSome, isSwitch, listOf, type Rule, ruleForEach, shaped } from "./fieldRules";
import { type Channel, linkedChannel, recorderOf, statusOf } from "./recorderState";

const isName: Rule = (name) => typeof name === "string" && name.length >= 1 && name.length <= 32;

const CHANNEL_RULES = {
  name: isName,
  ...ruleForEach(["enableRecordingSchedule", "enableEmailNotifications", "enablePrivacyMask"], isSwitch),
};

/**
 * A channel with a camera that is not online reads "Camera offline", one without a camera "No
 * camera". A camera counts as claimed when it has a device id, which cameras of another make lack.
 */
function channelInfo({ number, name, camera, connection, isOnline, flags }: Channel) {
  return {
    number,
    name,
    desc: isOnline ? "Connected" : camera ? "Camera offline" : "No camera",
    isConnected: isOnline,
    resolution: camera && "2560x1440",
    macAddress: camera?.macAddress,
    ipAddress: connection?.ipAddress,
    deviceId: camera?.deviceId,
    isClaimed: Boolean(camera?.deviceId),
    ...flags,
  };
}

export default function recorderChannelRoutes(routes: Routes, world: World) {
  // A device that is no recorder is refused with a 400 by `recorderOf`.
  const asked = (call: Call) => recorderOf(world, askedCamera(call, world).device.deviceId);
  const askedInUse = (call: Call) => asked(call).channels.filter(({ camera }) => camera);

  async function told(call: Call) {
    const { device, body } = await toldCamera(call, world);
    return { recorder: recorderOf(world, device.deviceId), body };
  }

  routes.get("/v1/oculin/channels", (call) => ok(call, { channels: asked(call).channels.map(channelInfo) }));

  routes.put("/v1/oculin/channels", async (call) => {
    const { recorder, body } = await told(call);
    checkAll(body, { channels: Array.isArray });
    // Goes through the recorder's own channels, so each one must be sent, and numbers that it does
    // not have are ignored. Everything is checked before the first channel changes.
    const changes = recorder.channels.map(({ number }) => {
      const sent = body.channels.find((channel: Channel) => channel.number === number);
      if (!sent) throw new Refusal(400, `Channel ${number} is missing.`);
      // Picks out the fields that can be set, so a list from the GET route can come back with its
      // read-only fields, and those are not stored.
      const { name, enableRecordingSchedule, enableEmailNotifications, enablePrivacyMask } = sent;
      return checkAll({ name, enableRecordingSchedule, enableEmailNotifications, enablePrivacyMask }, CHANNEL_RULES);
    });
    // `changes` was mapped from the channels, so the indexes agree.
    for (const [index, { name, ...flags }] of changes.entries()) Object.assign(recorder.channels[index], { name, flags });
    return ok(call);
  });

  routes.get("/v1/oculin/channelsettings", (call) =>
    ok(call, {
      channels: askedInUse(call).map((channel) => ({ number: channel.number, cameraName: channel.name, status: statusOf(channel) })),
    }),
  );

  routes.put("/v1/oculin/channelsettings", async (call) => {
    const { recorder, body } = await told(call);
    checkAll(body, { channels: listOf(shaped({ number: Number.isInteger, cameraName: isName })) });
    // A channel without a camera is refused with a 404, whereas the full list above can rename
    // empty channels too.
    for (const { number, cameraName } of body.channels) linkedChannel(recorder.channels, number).name = cameraName;
    return ok(call);
  });

  routes.get("/v1/oculin/pushnotifications", (call) =>
    ok(call, {
      pushNotifications: askedInUse(call).map(({ number, name, notices }) => ({ channelId: number, cameraName: name, ...notices })),
    }),
  );

  routes.post("/v1/oculin/pushnotifications", async (call) => {
    const { recorder, body } = await told(call);
    for (const { channelId, ...notices } of checkAll(body, { pushNotifications: Array.isArray }).pushNotifications) {
      // Merges into the notices held, so a switch that is not sent keeps its value.
      Object.assign(
        linkedChannel(recorder.channels, channelId).notices,
        checkSome(notices, { lineCrossing: isSwitch, intrusionZone: isSwitch }),
      );
    }
    return ok(call);
  });

  routes.get("/v1/oculin/recordersettings", (call) => ok(call, asked(call).settings));

  routes.post("/v1/oculin/recordersettings", async (call) => {
    const { recorder, body } = await told(call);
    // Replaces the settings as a whole, so both switches have to be sent.
    recorder.settings = checkAll(body, { enableRecording: isSwitch, overwriteHardDrive: isSwitch });
    return ok(call);
  });
}
