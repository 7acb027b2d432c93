/*
 * Connects a `Decoder` to its worker's messages, transferring the listed buffers.
 */
import { Decoder } from "./Decoder";

const decoder = new Decoder((report, transfer) => postMessage(report, { transfer }));
addEventListener("message", ({ data }) => decoder.receive(data));
