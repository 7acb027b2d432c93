/*
 * Connects an HTTP server's upgrade requests to the relay. `admit` decides first; a refusal is
 * answered with a plain status, and an admitted connection becomes a WebSocket whose messages and
 * end are passed to the admission.
 */
import { type IncomingMessage, STATUS_CODES } from "node:http";
import type { Duplex } from "node:stream";
import { WebSocketServer } from "ws";
import type { Admission } from "./relay.ts";

type Admit = (url: URL, protocols: string[]) => Admission | Promise<Admission>;

/** A listener for an HTTP server's `upgrade`, which carries the sockets below /relay and leaves all others alone. */
export function relayUpgrades(admit: Admit) {
  async function upgrade(request: IncomingMessage, connection: Duplex, head: Buffer) {
    const protocols = request.headers["sec-websocket-protocol"]?.split(/\s*,\s*/) ?? [];
    const admission = await admit(new URL(request.url ?? "", "ws://localhost"), protocols);
    if ("status" in admission) {
      // An upgrade comes with a bare connection and no response object, so the answer is written
      // out by hand.
      connection.end(`HTTP/1.1 ${admission.status} ${STATUS_CODES[admission.status]}\r\nConnection: close\r\n\r\n`);
      return;
    }
    const server = new WebSocketServer({ noServer: true, handleProtocols: () => admission.protocol ?? false });
    server.handleUpgrade(request, connection, head, (socket) => {
      const { receive, end } = admission.open(socket);
      // `ws` delivers text as a Buffer too, so only the flag tells the two apart.
      socket.on("message", (data: Buffer, isBinary) => receive(isBinary ? new Uint8Array(data) : data.toString()));
      socket.on("close", end);
      // An error is followed by a close, so `end` can be called twice.
      socket.on("error", end);
    });
  }

  return (request: IncomingMessage, connection: Duplex, head: Buffer) => {
    if (!request.url?.startsWith("/relay/")) return;
    // Unheard, a page that leaves during the handshake would end the process.
    connection.on("error", () => connection.destroy());
    upgrade(request, connection, head).catch((failure) => {
      console.error(failure);
      connection.destroy();
    });
  };
}
