import type { DeviceDetailsRecord, DeviceFacts } from "~/services/devices/deviceDetails";

// The service stamps every answer anew. With the stamps left in, each poll would look like a change.

export function withoutStamps<Answer extends object>(answer: Answer): Answer {
  const { dateTime: _dateTime, message: _message, ...rest } = answer as Record<string, unknown>;
  return rest as Answer;
}

const withoutTime = ({ dateTime: _dateTime, ...block }: Record<string, unknown>) => block;

export function deviceFacts({ lastSeenTime: _lastSeenTime, ...record }: DeviceDetailsRecord): DeviceFacts {
  return {
    ...withoutStamps(record),
    ...(record.psuStatus && { psuStatus: withoutTime(record.psuStatus) }),
    ...(record.poeBudget && { poeBudget: withoutTime(record.poeBudget) }),
  };
}
