/*
 * Carries what the elements of one screen share: the host's callbacks, the component records, the
 * logger, the schema and the validation. `ZintraRenderer` provides the value, and components and
 * hooks read it through `useZintraContext`.
 */
import { type ComponentType, createContext, type ReactNode, use } from "react";
import type { JsonObject } from "../state/pointers";
import type { JsonSchema } from "../state/schemas";
import type { ZintraComponentRecord, ZintraElementProps, ZintraUiSchema } from "./ZintraComponentRecord";

export type LogLevel = "INFO" | "RENDER" | "INFOOBJ" | "ZINTRAERR" | "ERROR" | "STATE";
export type ZintraLogger = ReturnType<typeof createLogger>;

/**
 * Binds one level to each method, so callers pass just a message. Without `onLog` the methods do
 * nothing. Note that `debug` reports as "ZINTRAERR".
 */
export function createLogger(onLog?: (level: LogLevel, message: string) => void) {
  const at = (level: LogLevel) => (message: string, _details?: object) => onLog?.(level, message);
  return { info: at("INFO"), render: at("RENDER"), infoObj: at("INFOOBJ"), debug: at("ZINTRAERR"), error: at("ERROR"), state: at("STATE") };
}

export type ZintraHostProps = {
  /** `data` is as last drawn: it does not hold this change yet. */
  onChange?(value: unknown, pointer: string, data: JsonObject): void;
  /** Called in place of drawing each component. */
  render?(component: ComponentType<ZintraElementProps>, props: ZintraElementProps): ReactNode;
  componentFallback?: ReactNode;
  onError?(error: unknown): void;
};

type ZintraContextValue = ZintraHostProps & {
  autoSync: boolean;
  components: ZintraComponentRecord[];
  logger: ZintraLogger;
  rootElement: ZintraUiSchema;
  rootSchema: JsonSchema;
  validateData(data: unknown): true | object[];
};

export const ZintraContext = createContext<ZintraContextValue | undefined>(undefined);

/**
 * The context defaults to undefined, so reading it outside the provider throws here instead of
 * failing later on a missing field.
 */
export function useZintraContext() {
  const context = use(ZintraContext);
  if (!context) throw new Error("useZintraContext must be used within a ZintraRenderer");
  return context;
}
