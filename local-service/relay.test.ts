/*
 * Runs the same relay tests over a real WebSocket connection and over the in-process socket, so
 * that both keep to one behaviour. For each test, connect builds a fresh world and relay, opens a
 * socket through the chosen carrier and writes down what the page hears, in order. The tests then
 * compare that whole record, along with the faults the relay reported.
 */
import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { waitFor } from "@testing-library/react";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { WebSocket as NodeSocket } from "ws";
import { InProcessSocket } from "~test/socket";
import { createRelay, type SocketRoute } from "./relay";
import { createLocalService } from "./service";
import { relayUpgrades } from "./socketServer";
import { openSession } from "./world";

type Relay = ReturnType<typeof createRelay>;

const carriers = {
  "over a port": async (relay: Relay, path: string, protocol: string) => {
    const server = createServer().on("upgrade", relayUpgrades(relay.admit));
    // Port 0 lets the system pick a free port, which is known only once the server listens.
    await once(server.listen(0, "127.0.0.1"), "listening");
    onTestFinished(() => void server.close());
    return new NodeSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}${path}`, protocol);
  },
  "in process": (relay: Relay, path: string, protocol: string) =>
    new InProcessSocket(path, () => relay.admit(new URL(path, "ws://local"), [protocol])),
};

describe.each(Object.entries(carriers))("a socket %s", (_name, carrier) => {
  async function connect(open: SocketRoute["open"], { path = "/echo", protocol = "data", deviceId = "hub-1", isSignedIn = true } = {}) {
    const { world } = createLocalService();
    const faults: string[] = [];
    const relay = createRelay([{ path: "/echo", protocol: "data", open }], world, (fault) => faults.push(fault));
    onTestFinished(relay.closeAll);
    const token = isSignedIn ? openSession(world, "dealer") : "stale";
    const query = `x-kt-skybolt=${world.devices.get(deviceId)?.macAddress},10.0.0.5,23&velmora-session=${token}`;

    const heard: unknown[] = [];
    const carried = carrier(relay, `/relay${path}?${query}`, protocol);
    // Only a promise is awaited. Awaiting a plain value would also give up the turn, and the
    // in-process socket could then act before its handlers are set.
    const socket = (carried instanceof Promise ? await carried : carried) as unknown as WebSocket;
    socket.binaryType = "arraybuffer";
    socket.onopen = () => heard.push(`open ${socket.protocol}`);
    socket.onerror = () => heard.push("error");
    // Bytes are recorded as a plain array of numbers, so that toEqual can compare them with a
    // literal.
    socket.onmessage = ({ data }) => heard.push(typeof data === "string" ? data : [...new Uint8Array(data)]);
    socket.addEventListener("close", ({ code }) => heard.push(`close ${code}`));
    // The full list must match, so an extra or misplaced event fails the test as surely as a
    // missing one.
    return { socket, faults, expectHeard: (...all: unknown[]) => waitFor(() => expect(heard).toEqual(all)) };
  }

  it("carries text and bytes both ways, and tells the device when the page leaves", async () => {
    const onClose = vi.fn();
    const { socket, expectHeard } = await connect((peer) => {
      peer.send(`${peer.device.name} reaches ${peer.target.join(":")}`);
      peer.onMessage(peer.send);
      peer.onClose(onClose);
    });
    const greeting = ["open data", "Site hub reaches 10.0.0.5:23"];
    await expectHeard(...greeting);
    socket.send("ls");
    // The view covers two bytes of a buffer of four. Hearing [1, 255] proves that a carrier sends
    // the view and not the buffer behind it.
    socket.send(new Uint8Array([0, 1, 255, 3]).subarray(1, 3));
    await expectHeard(...greeting, "ls", [1, 255]);

    socket.close();
    await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  });

  it("keeps the clock ticking", async () => {
    const { expectHeard } = await connect((peer, { clock }) => {
      clock.after(20, () => peer.send("later"));
      clock.after(40, () => peer.close(4000));
    });
    await expectHeard("open data", "later", "close 4000");
  });

  it("reports a bug of the device's side and closes", async () => {
    // The error is thrown while the device's side opens, after the handshake was accepted. The
    // page therefore hears the opening first and then the close with 1011.
    const { faults, expectHeard } = await connect(() => JSON.parse("{"));
    await expectHeard("open data", "close 1011");
    expect(faults).toEqual([expect.stringContaining("The socket /echo failed: SyntaxError")]);
  });

  // A stale session, a foreign device and an offline one are ordinary refusals and report nothing.
  // A path or sub-protocol without a route is reported as a fault, since the page then asks for
  // something the service does not know.
  it.each([
    { what: "a stale token", isSignedIn: false, faultCount: 0 },
    { what: "another company's device", deviceId: "foreign-switch", faultCount: 0 },
    { what: "a device that is offline", deviceId: "offline-switch", faultCount: 0 },
    { what: "an unknown path", path: "/nowhere", faultCount: 1 },
    { what: "another sub-protocol", protocol: "chat", faultCount: 1 },
  ])("is refused for $what", async ({ faultCount, ...options }) => {
    const { faults, expectHeard } = await connect(() => {}, options);
    // Code 1006 means that the connection ended without a close frame, as it does when the
    // handshake is refused.
    await expectHeard("error", "close 1006");
    expect(faults).toHaveLength(faultCount);
  });
});
