#include "data/schema/ShopRows.h"

#include <utility>

namespace gh {

Shop::Shop(int32_t id, int32_t group, int32_t product_count, int32_t currency_type, float currency_amount,
           int32_t list_index, int32_t img_id, int32_t sub_popup_id, std::string log_product_name,
           int32_t currency_rsc_id)
    : id(id),
      group(group),
      product_count(product_count),
      currency_type(currency_type),
      currency_amount(CurrencyType{currency_type} == CurrencyType::Cash ? currency_amount / 100 : currency_amount),
      list_index(list_index),
      img_id(img_id),
      sub_popup_id(sub_popup_id),
      log_product_name(std::move(log_product_name)),
      currency_rsc_id(currency_rsc_id) {}

}  // namespace gh
