import { readFileSync } from "node:fs";
import type { Peer } from "../relay";
import type { World } from "../world";

/** By line: its milliseconds, then "<" with the camera's bytes in base64, or ">" with the method of the player's request. */
function readRecording(name: string) {
  const text = readFileSync(`${import.meta.dirname}/recordings/${name}.txt`, "utf8");
  return text
    .trimEnd()
    .split("\n")
    .map((line) => {
      const [ms, direction, content] = line.split(" ");
      return { ms: Number(ms), isRequest: direction === ">", content };
    });
}

/** Answers as a foreign camera once did (scripts/makeStreamRecordings.mjs), and waits where it was asked something then. */
export function playRecording(peer: Peer, { clock }: World, name: string) {
  const steps = readRecording(name);
  const requests: string[] = [];
  let cancel: (() => void) | undefined;

  function goOn() {
    cancel = undefined;
    const [step, next] = steps;
    if (!step || (step.isRequest && requests.length === 0)) return;
    steps.shift();
    if (!step.isRequest) peer.send(Buffer.from(step.content, "base64"));
    else if (requests.shift() !== step.content) throw new Error(`The recorded player sent ${step.content} here.`);
    cancel = clock.after(next && !next.isRequest ? next.ms - step.ms : 0, goOn);
  }

  peer.onClose(() => cancel?.());
  peer.onMessage((message) => {
    const [method] = Buffer.from(message).toString().split(" ");
    if (method === "TEARDOWN") steps.length = 0;
    requests.push(method);
    if (!cancel) goOn();
  });
}
