/*
 * Answers the ssh and telnet relay paths with a simulated shell. Each connection has its own queue
 * of prompts and its own half-typed line, both held in the closure of `open`. A carriage return
 * sends the next queued prompt, and only once the queue is empty does a line reach `runCommand`.
 */
import type { Peer, SocketRoute } from "../relay";

const REFUSING_HOST = "192.168.1.250";
const DROPPING_HOST = "192.168.1.251";
const SERVER_ERROR = 1011;
const PROMPT = "$ ";

function runCommand(peer: Peer, command: string) {
  if (command === "exit") return peer.close();
  if (command === "hostname") peer.send(new TextEncoder().encode(`${peer.target[0]}\r\n`));
  else if (command === "dump") peer.send(`${`${"0123456789".repeat(7)}\r\n`.repeat(73_000)}end of dump\r\n`);
  else if (command) peer.send(`${command}: not found. Try hostname, dump or exit.\r\n`);
  peer.send(PROMPT);
}

/** A small shell that first asks its `questions`. It never echoes: the page does. */
function shell(path: string, questions: string[]): SocketRoute {
  return {
    path,
    protocol: "skybolt-protocol",
    refuses: ([host]) => host === REFUSING_HOST,
    open(peer, world) {
      const [host] = peer.target;
      if (host === DROPPING_HOST) peer.onClose(world.clock.after(2000, () => peer.close(SERVER_ERROR)));

      // For telnet the queue is login, password, then `$ `: the first two lines typed only move
      // the queue on, and the third is the first to run as a command.
      const prompts = [...questions, PROMPT];
      let line = "";
      peer.send(prompts.shift() ?? PROMPT);
      peer.onMessage((message) => {
        // A binary message counts as no typing at all.
        for (const key of typeof message === "string" ? message : "") {
          if (key !== "\r") {
            line = key === "\x7f" ? line.slice(0, -1) : line + key;
            continue;
          }
          const prompt = prompts.shift();
          if (prompt) peer.send(prompt);
          else runCommand(peer, line.trim());
          line = "";
        }
      });
    },
  };
}

export default [shell("/v1/relay/ssh", []), shell("/v1/relay/telnet", ["login: ", "Password: "])] satisfies SocketRoute[];
