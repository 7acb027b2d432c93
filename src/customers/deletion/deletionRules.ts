import type { ReactNode } from "react";

export type DeletionType = "customer" | "location";
export type DeviceAction = "delete" | "inventory";

/** Of the screen that opened the dialog: whoever dismisses the dialog during the request must still leave what is gone. */
export type LeaveTo = (address: string) => void;

type DeletionIds = {
  customerId: string;
  locationId?: string;
  /** The customer's `totalLocations`; 0 while it is not known. */
  locationCount?: number;
  shouldDeleteCustomer?: boolean;
};

/** What the older dialog and the wizard are asked to delete. */
export type DeletionProps = DeletionIds & {
  shouldRedirect?: boolean;
  /** What the question names. */
  target?: ReactNode;
  onClose: () => void;
  leaveTo: LeaveTo;
  /** Gets the id of the customer or location that was deleted. */
  onSuccess?: (id: string) => void;
};

/** A location takes its customer along only when it is known to be the last one. */
export function deletionSubject({ customerId, locationId = "", locationCount, shouldDeleteCustomer }: DeletionIds): {
  type: DeletionType;
  id: string;
} {
  return shouldDeleteCustomer || locationCount === 1 ? { type: "customer", id: customerId } : { type: "location", id: locationId };
}

/** What the installer types, and the service wants as `confirmDelete`. */
export const confirmationWords = (type: DeletionType) => `DELETE ${type.toUpperCase()}`;

export const deletionQuestion = (type: DeletionType) => `Are you sure you wish to delete this ${type}? (This action cannot be undone.)`;
