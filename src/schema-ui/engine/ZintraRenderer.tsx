import { type Schema, Validator } from "@cfworker/json-schema";
import { useEffect, useEffectEvent, useMemo } from "react";
import { useStore } from "react-redux";
import type { JsonSchema } from "../state/schemas";
import { createZintraEntries, type DataEnvelope, mergeZintraBatch, resetZintra, selectZintraInit } from "../state/ZintraState";
import { useZintraComponents } from "./useZintraComponents";
import type { ZintraUiSchema } from "./ZintraComponentRecord";
import { createLogger, type LogLevel, ZintraContext, type ZintraHostProps, type ZintraLogger } from "./ZintraContext";
import { ZintraElement } from "./ZintraElement";

type Props = ZintraHostProps & {
  schema: JsonSchema;
  uiSchema: ZintraUiSchema;
  data?: DataEnvelope;
  /** Takes the envelope and the elements' changes into the store. */
  autoSync?: boolean;
  onLog?(level: LogLevel, message: string): void;
  debug?: boolean;
  verbose?: boolean;
};

/** A schema that the validator cannot follow is logged, and finds no fault. */
function compile(schema: JsonSchema, logger: ZintraLogger) {
  let validator: Validator | undefined;
  return (data: unknown) => {
    try {
      // The validator writes into its schema, and takes nothing that JSON lacks.
      validator ??= new Validator(structuredClone(schema) as Schema, "7", false);
      const { errors } = validator.validate(JSON.parse(JSON.stringify(data ?? null)));
      return errors.length === 0 || errors;
    } catch (error) {
      logger.error(String(error));
      return true;
    }
  };
}

/**
 * Draws a tree of elements over data that a JSON schema describes. The store holds one such screen at a time (`state/`), and each file
 * of `components/` is one element type. The data of `automation/drivers/` comes from outside: an element that can't be drawn fails alone.
 */
export function ZintraRenderer(props: Props) {
  const { schema, uiSchema, data, autoSync = true, onLog, onChange, render, componentFallback, onError } = props;
  const store = useStore<object>();
  const components = useZintraComponents();
  const logger = useMemo(() => createLogger(onLog), [onLog]);
  const validateData = useMemo(() => compile(schema, logger), [schema, logger]);

  const take = useEffectEvent((envelope: DataEnvelope) => {
    if (!selectZintraInit(store.getState())) {
      logger.state("Creating entries from data");
      store.dispatch(createZintraEntries({ schema, data: envelope }));
    }
    logger.state("Updating batch from data");
    store.dispatch(mergeZintraBatch(envelope));
  });

  // Only a new envelope is merged: the old one would undo what the user has changed since.
  useEffect(() => {
    if (autoSync && data) take(data);
  }, [autoSync, data]);

  useEffect(() => () => void store.dispatch(resetZintra()), [store]);

  const context = useMemo(() => {
    const host = { autoSync, componentFallback, onChange, onError, render };
    return components && { ...host, components, logger, validateData, rootElement: uiSchema, rootSchema: schema };
  }, [autoSync, componentFallback, onChange, onError, render, components, logger, validateData, uiSchema, schema]);

  if (!context) return null;
  return (
    <ZintraContext value={context}>
      <ZintraElement element={uiSchema} />
    </ZintraContext>
  );
}
