/*
 * Connects a `Downloader` to its worker's messages, transferring the listed buffers.
 */
import { Downloader } from "./Downloader";

const downloader = new Downloader((report, transfer) => postMessage(report, { transfer }));
addEventListener("message", ({ data }) => downloader.receive(data));
