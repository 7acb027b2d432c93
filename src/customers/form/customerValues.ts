/*
 * Translates between a customer as the service knows it and the flat, prefixed fields of the form.
 * The prefix keeps them apart from the location fields that share the form on some pages.
 */
import type { Customer } from "~/services/slices/Customer";
import type { CustomerContact } from "~/services/slices/customers.slice";

export type CustomerFormValues = Record<
  "customerFirstName" | "customerLastName" | "customerBusinessName" | "customerDisplayAsName" | "customerEmail" | "customerPhoneIntl",
  string
>;

/** What the phone field derives from the full number. A form that had no default for them would count them as changes. */
export const blankPhoneParts = { customerPhone: "", customerPhoneDialCode: "" };

/**
 * Missing or null fields become "", so each input starts with a string; without a customer all are
 * blank.
 */
export function toCustomerValues(customer: Partial<Customer> = {}): CustomerFormValues {
  return {
    customerFirstName: customer.firstName ?? "",
    customerLastName: customer.lastName ?? "",
    customerBusinessName: customer.businessName ?? "",
    customerDisplayAsName: customer.displayAs ?? "",
    customerEmail: customer.email ?? "",
    customerPhoneIntl: customer.phone ?? "",
  };
}

/**
 * Picks the fields one by one, so location values and phone parts in the same form are left
 * behind. A blank field is sent as "", not left out.
 */
export function toCustomerContact(values: CustomerFormValues): CustomerContact {
  return {
    firstName: values.customerFirstName,
    lastName: values.customerLastName,
    businessName: values.customerBusinessName,
    displayAs: values.customerDisplayAsName,
    email: values.customerEmail,
    phone: values.customerPhoneIntl,
  };
}
