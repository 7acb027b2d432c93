import type { RelayEnvelope } from "./RelayEnvelope";

// biome-ignore lint/suspicious/noExplicitAny: each url has its own data, which only its subscriber knows
type ReplyHandler = (data: any) => void;
type MessageListener = (payload: ArrayBuffer) => void;

/** Who hears what the camera sends: subscribers get the replies of one url, listeners every payload. */
export class CameraMessages {
  private readonly subscriptions = new Map<string, ReplyHandler[]>();
  private messageListeners: MessageListener[] = [];

  subscribe(url: string, handler: ReplyHandler) {
    this.subscriptions.set(url, [...this.handlersOf(url), handler]);
  }

  unsubscribe(url: string, handler: ReplyHandler) {
    const others = this.handlersOf(url).filter((one) => one !== handler);
    this.subscriptions.set(url, others);
  }

  notifySubscribers({ url, data }: RelayEnvelope) {
    for (const handler of this.handlersOf(url)) handler(data);
  }

  addMessageListener(listener: MessageListener) {
    if (typeof listener === "function") this.messageListeners = [...this.messageListeners, listener];
  }

  removeMessageListener(listener: MessageListener) {
    this.messageListeners = this.messageListeners.filter((one) => one !== listener);
  }

  notifyMessageListeners(payload: ArrayBuffer) {
    for (const listener of this.messageListeners) listener(payload);
  }

  private handlersOf(url: string) {
    return this.subscriptions.get(url) ?? [];
  }
}
