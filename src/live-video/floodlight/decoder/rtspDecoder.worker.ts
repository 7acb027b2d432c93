/*
 * Runs one decoder in the worker, joining it to the page's messages.
 */
import { RtspDecoder } from "./RtspDecoder";

const decoder = new RtspDecoder((answer, transfer) => postMessage(answer, { transfer }));
addEventListener("message", ({ data }) => decoder.receive(data));
